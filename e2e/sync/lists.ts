import type { SyncMarks } from '@korvani/contract'
import type { App } from './phone'

/** What stands in a list, as the user sees it. Each text is entered once and so tells the version. */
export interface Seen {
  id: number
  text: string
  /** The time of change, where it tells which version is the newer one. */
  stamp?: number
}

/** How a user sees and changes one of the lists on a phone. */
export interface List {
  name: string
  see: (app: App) => Seen[]
  create: (app: App, text: string) => void
  /** An editor page. It shows what stood there when it was opened, until it is saved. */
  open: (app: App, id: number) => (app: App, text: string) => void
  /** What is saved in an editor after another phone has deleted it becomes a new record. */
  savesDeleted: boolean
  remove: (app: App, id: number) => void
  /** Whatever else can be changed. */
  arrange: (app: App, id: number) => void
}

const copyOf = <Entry extends { id: number }>(list: Entry[], id: number) =>
  JSON.parse(JSON.stringify(list.find((entry) => entry.id === id))) as Entry

const birthOf = ({ useBirthInfos }: App, id: number) => copyOf(useBirthInfos().birthInfoList, id)
const births: List = {
  name: 'birth records',
  savesDeleted: true,
  see: ({ useBirthInfos }) =>
    useBirthInfos()
      .birthInfoList.filter(({ isDel, setType }) => !isDel && setType)
      .map(({ id, name, isTop, updateTime }) => ({ id, text: isTop ? `${name} on top` : name, stamp: updateTime })),
  create: ({ createBirthAndSync, makeBirthRecord }, name) => createBirthAndSync(makeBirthRecord({ name })),
  open(app, id) {
    const birth = birthOf(app, id)
    return ({ editBirthAndSync }, name) => editBirthAndSync({ ...birth, name })
  },
  remove: (app, id) => app.deleteBirthAndSync(birthOf(app, id)),
  arrange: (app, id) => app.topBirthAndSync(birthOf(app, id))
}

const folderOf = ({ useBirthInfos }: App, id: number) => copyOf(useBirthInfos().birthGroupList, id)
const folders: List = {
  name: 'folders',
  savesDeleted: false,
  see: ({ useBirthInfos }) =>
    useBirthInfos()
      .birthGroupList.filter(({ isDel }) => !isDel)
      .map(({ id, name, ids, updateTime }) => ({ id, text: `${name} with ${ids.join()}`, stamp: updateTime })),
  create: ({ useBirthInfos, uploadBirthGroup }, name) =>
    void uploadBirthGroup(useBirthInfos().createBirthGroup({ name, modified: 1 })),
  open(app, id) {
    const folder = folderOf(app, id)
    return ({ editBirthGroupAndSync }, name) => editBirthGroupAndSync({ ...folder, name })
  },
  remove: (app, id) => app.editBirthGroupAndSync({ ...folderOf(app, id), ids: [], isDel: 1 }),
  arrange: ({ useBirthInfos, setBirthGroupsAndSync }, id) => {
    const change = { updateTime: Date.now(), modified: 1 }
    const list = useBirthInfos().birthGroupList.map((folder) => ({ ...folder }))
    setBirthGroupsAndSync(
      list.map((folder) =>
        folder.id === id ? { ...folder, ids: [...folder.ids, folder.ids.length], ...change } : folder
      )
    )
  }
}

/** Points and styles are changed as a whole list, which then is synchronised. */
const ownList = <Entry extends SyncMarks & { name: string }>(
  name: string,
  read: (app: App) => Entry[],
  write: (app: App, list: Entry[]) => void
): List => ({
  name,
  savesDeleted: true,
  see: (app) =>
    read(app)
      .filter(({ is_del }) => !is_del)
      .map(({ id, name: text }) => ({ id, text })),
  create: (app, text) => write(app, app.withCreated(read(app), { name: text, top: 0 } as Entry)),
  open(app, id) {
    const entry = copyOf(read(app), id)
    return (later, text) => write(later, later.withEdited(read(later), { ...entry, name: text }))
  },
  remove: (app, id) => write(app, app.withDeleted(read(app), id)),
  arrange: (app, id) => {
    const list = read(app)
    write(app, [...list.filter((entry) => entry.id === id), ...list.filter((entry) => entry.id !== id)])
  }
})

const points = ownList(
  'arabic points',
  ({ useArabicPoints }) => useArabicPoints().arabicPoints,
  ({ useArabicPoints, autoSyncArabicPoints }, list) => {
    useArabicPoints().setArabicPoints(list)
    autoSyncArabicPoints()
  }
)

const styles = ownList(
  'chart styles',
  ({ loadCustomChartStyles }) => loadCustomChartStyles(),
  ({ useChart, autoSyncChartStyles }, list) => {
    useChart().updateChartStyleCustom(list)
    autoSyncChartStyles()
  }
)

export const lists = [births, folders, points, styles]
