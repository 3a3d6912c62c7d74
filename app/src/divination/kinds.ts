import type { DivinationKind } from '@korvani/contract'

/** The ten kinds of readings that people keep, and the pages that show them. */
export const kinds: Readonly<Record<DivinationKind, { name: string; page: string }>> = {
  1: { name: '星座骰子', page: '/pagesC/dice/dice' },
  2: { name: '塔罗牌', page: '/pagesC/tarot-result/tarot-result' },
  3: { name: '雷诺曼', page: '/pagesC/lenormand-result/lenormand-result' },
  4: { name: '易经64卦', page: '/pagesB/chinese-divination/yi/yi' },
  5: { name: '六爻', page: '/pagesB/chinese-divination/liuyao/liuyao' },
  6: { name: '梅花', page: '/pagesB/chinese-divination/meihua/meihua' },
  7: { name: '大六壬', page: '/pagesB/chinese-divination/liuren/liuren' },
  8: { name: '奇门遁甲', page: '/pagesB/chinese-divination/qimen/qimen' },
  9: { name: '太乙神数', page: '/pagesB/chinese-divination/taiyi/taiyi' },
  10: { name: '地占', page: '/pagesC/geomancy/geomancy' }
}

/** Of one kind, or with 0 of all. */
export const historyPage = (kind: DivinationKind | 0) =>
  `/pagesC/divination-history/divination-history${kind ? `?type=${kind}` : ''}`
