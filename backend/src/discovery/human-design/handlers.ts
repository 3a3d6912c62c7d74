import * as v from 'valibot'
import type { HumanDesignApi } from '@korvani/contract'
import { birthShape } from '../../charts/request'
import { flag, option } from '../../core/checks'
import type { Handlers } from '../../core/handlers'
import { designMoment, pointsAt } from './points'
import { humanDesignReading } from './reading'

const wheelShape = v.pipe(
  v.object({
    flag,
    ayanamsa: v.picklist([0, 1, 2, 3, 4, 5, 6, 7, 8]),
    node_true: v.boolean(),
    gua_type: option(2)
  }),
  v.transform(({ flag, ayanamsa, node_true, gua_type }) => ({
    isNodeTrue: node_true,
    isLaterHeaven: gua_type === 1,
    ...(flag === 1 && { ayanamsa })
  }))
)

export const humanDesignHandlers: Handlers<HumanDesignApi> = {
  '/HumanDesign/HumanDesign': ({ readPart }) => {
    const { julianDay } = readPart(birthShape)
    const settings = readPart(wheelShape)
    const [personality, design] = [pointsAt(julianDay, settings), pointsAt(designMoment(julianDay), settings)]
    return humanDesignReading(personality, design, settings.isLaterHeaven)
  }
}
