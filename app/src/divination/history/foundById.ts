import { defineAsyncComponent, defineComponent, h, type Component } from 'vue'
import { usePage } from '@/platform/pages'

const FoundReading = defineAsyncComponent(() => import('./FoundReading.vue'))

type Load = () => Promise<{ default: Component }>

/**
 * For a page that shows a reading. The history hands over what it was made of; somebody who opens its address anew brings
 * its id alone, which must never stand beside what a page shows by default: saving would lose the reading.
 */
export const foundById =
  (load: Load): Load =>
  async () => {
    const { default: view } = await load()
    const page = defineComponent(() => {
      const { query, handed } = usePage()
      const isMissing = Number(query['userDivinationId']) && !handed['obj'] && !handed['resultInfo']
      return () => h(isMissing ? FoundReading : view)
    })
    return { default: page }
  }
