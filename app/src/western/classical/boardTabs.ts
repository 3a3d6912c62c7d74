import { ref, type Component } from 'vue'
import type { SingleChart } from '@korvani/contract'
import AntisciaTable from './AntisciaTable.vue'
import ArabicPointTable from './ArabicPointTable.vue'
import CharacteristicsBoard from './CharacteristicsBoard.vue'
import DegreeBoard from './DegreeBoard.vue'
import FirdariaTable from './periods/FirdariaTable.vue'
import FixedStarTable from './FixedStarTable.vue'
import HouseTable from './HouseTable.vue'
import LightBoard from './LightBoard.vue'
import MidpointBoard from './MidpointBoard.vue'
import PlanetTable from './PlanetTable.vue'
import ProfectionTable from './periods/ProfectionTable.vue'
import ReleasingTable from './periods/ReleasingTable.vue'

/** A table of the classical board. It is made when its tab is chosen, and works out its content from the chart. */
export interface BoardTab {
  name: string
  table: Component<{ chart: SingleChart }>
  props?: object
  /** Divides a life up to a moment, and so stands only with charts that are drawn for a birth or another first moment. */
  ofLife?: boolean
}

export const boardTabs: readonly BoardTab[] = [
  { name: '特征', table: CharacteristicsBoard },
  { name: '行星', table: PlanetTable },
  { name: '宫位', table: HouseTable },
  { name: '法达', table: FirdariaTable, ofLife: true },
  { name: '小限', table: ProfectionTable, ofLife: true },
  { name: '阿拉伯点', table: ArabicPointTable },
  { name: '恒星', table: FixedStarTable },
  { name: '福点', table: ReleasingTable, props: { from: 'Fortune' }, ofLife: true },
  { name: '精神点', table: ReleasingTable, props: { from: 'SpiritPoint' }, ofLife: true },
  { name: '映点', table: AntisciaTable },
  { name: '特殊度数', table: DegreeBoard },
  { name: '光线', table: LightBoard },
  { name: '中点', table: MidpointBoard }
]

export const lifeCharts = ['natal', 'firdaria', 'profection', 'reLocation', 'datetime']

/** The name of the tab that was chosen last: it stays open from chart to chart. */
export const chosenTab = ref('')
