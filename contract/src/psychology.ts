export interface PsychologicalTest {
  /** Its code. */
  type: string
  version: string
  /** Names its picture and look. */
  style: string
  /** The same text: pages read one or the other. */
  name: string
  title: string
  sub_title: string
  brief: string
}

export interface PsychologicalIndex {
  qz_groups: { title: string; desc: string; items: PsychologicalTest[] }[]
  /** Quizzes of a single question, for fun. */
  testing_groups: {
    /** Names the group's pictures. */
    type: string
    name: string
    title: string
    desc: string
    list: { id: number; title: string }[]
  }[]
}

export interface PsychologyApi {
  '/Psychological/Index': { body: object; data: PsychologicalIndex }
}
