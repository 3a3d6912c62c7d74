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

export interface PsychologicalQuiz {
  title: string
  desc: string
  /** The address of a picture, or nothing. */
  cover: string
  /** Stands under the questions and under the result. */
  ending: string
  type_id: number
  question_groups: { title: string; list: PsychologicalQuestion[] }[]
}

export interface PsychologicalQuestion {
  num: number
  /** Where the mark of an option stands: 0 before its text, 1 behind it. */
  type: number
  /** 0 has the options in a column, all others in a row. */
  style_type: number
  question: { context: string; options: { num: number; context: string }[] }
}

export interface PsychologicalGraph {
  /** 2 a radar, 3 a pie. */
  type: number
  data: {
    opts: { max: number }
    chart_data: { name: string; value: number; color?: string }[]
  }
}

export interface PsychologicalResult {
  list: {
    title: string
    title_color?: string
    desc: string
    desc_color?: string
    graphs: PsychologicalGraph[]
    list: { sub_title: string; title_color?: string; contents: { content: string; color?: string }[] }[]
  }[]
}

/** A test that somebody has taken, with what it was asked for. */
export interface PsychologicalRecord {
  id: number
  /** The number of the test. */
  type: number
  /** By the clock of China: yyyy-MM-dd HH:mm */
  create_time: string
  result: { title: string; brief: string }
  params: { type: string; version: string; items: number[] }
}

/** What somebody's last tests have said. Those that were not taken are missing. */
export type PsychologicalProfile = Partial<
  Record<'mbti' | 'enneagram' | 'fpa' | 'sds' | 'sas' | 'pss' | 'bis' | 'wbis', string>
>

export interface TestApi {
  '/Psychological/Index': { body: object; data: PsychologicalIndex }
  '/Psychological/GetQz': { body: { type: string; version: string }; data: PsychologicalQuiz }
  /** `results` are the numbers of the chosen options, question by question. */
  '/Psychological/GetResultSave': {
    body: { type: string; version: string; results: number[]; need_save: boolean }
    data: PsychologicalResult
  }
  /** The newest first. `type` 0 for all tests. */
  '/Psychological/MyList': {
    body: { type: number; page: number; num: number; search: string }
    data: { list: PsychologicalRecord[]; total: number }
  }
  '/Psychological/Delete': { body: { id: number }; data: null }
  '/User/GetInfos': { body: object; data: PsychologicalProfile }
  /** A quiz for fun; its texts hold markup. */
  '/Testing/GetTesting': {
    body: { id: number }
    data: { title: string; description: string; content: string; answer: string }
  }
}
