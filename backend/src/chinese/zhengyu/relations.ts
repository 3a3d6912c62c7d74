import { branchNames } from '../cycle'

/** What a planet fears (难), what sides with that (仇), what feeds it (恩) and what serves it (用). */
const relations: Record<string, readonly [string, string, string, string]> = {
  日: ['木炁', '土计', '金水', '火罗'],
  月: ['土计', '火罗', '金水', '木炁'],
  金: ['火罗', '木炁', '土计', '水孛'],
  木: ['金', '土计', '水孛', '火罗'],
  水: ['土计', '火罗', '金', '木炁'],
  火: ['水孛', '金', '木炁', '土计'],
  土: ['木炁', '水孛', '火罗', '金']
}
export const relationsOf = (ruler: string) => [...(relations[ruler] ?? [])]

/** Each branch belongs to one of the seven. */
const rulers = [...'土土木火金水日月水金火木']
export const rulerOfBranch = (branch: number) => rulers[branch % branchNames.length] ?? ''
