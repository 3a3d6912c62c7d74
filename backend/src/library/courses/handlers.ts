import * as v from 'valibot'
import { refusalCodes, type CourseApi } from '@korvani/contract'
import { pressId } from '../../core/bookOnce'
import { wholeNumber } from '../../core/checks'
import { Refusal, type Handlers } from '../../core/handlers'
import { markupOf } from '../../core/markup'
import { pageOf, searchShape, withWords } from '../../core/paging'
import { pictureUrl } from '../../core/pictures'
import { buyContent, hasBought } from '../purchases'
import { tagsNamed } from '../tags'
import { courseLists, courses, findLesson, type Course } from './catalogue'

export const courseHandlers: Handlers<CourseApi> = {
  '/Course/Page': ({ read }) => {
    const { search, ...page } = read(v.object(searchShape))
    const found = withWords(courses(), search, ({ title, desc }) => `${title}\n${desc}`)
    const list = found.map(({ id, title, author }, index) => ({
      id,
      title,
      author,
      cover: coverOf(id),
      style: index === 0 ? 1 : 0,
      tags: true,
      tag_list: tagsNamed(courseLists().course_tags[id] ?? [])
    }))
    return pageOf(list, page)
  },

  '/Course/CourseInfo': ({ db, visitor, read }) => {
    const { id, title, desc, price, sections } = courseWith(read(courseId).id)
    const asking = visitor()
    return {
      title,
      cover: coverOf(id),
      desc: markupOf(desc.replaceAll('\n', '\n\n')),
      list: sections.map((section) => ({
        title: section.title,
        list: section.lessons.map((lesson) => ({ id: lesson.id, title: lesson.title, type: lesson.free ? 2 : 1 }))
      })),
      price,
      price_original: price,
      user_id: asking && hasBought(db, 'course', id, asking) ? asking.id : 0
    }
  },

  '/Course/Buy': ({ db, user, read }) => {
    const asking = user()
    const { press_id, id } = read(v.object({ press_id: pressId, id: wholeNumber }))
    const { price } = courseWith(id)
    if (!price) throw new Refusal('免费课程不用兑换')
    return buyContent(db, asking, press_id, { kind: 'course', id, price, twice: '该课程已经购买' })
  },

  '/Course/LessonInfo': ({ db, visitor, read }) => {
    const found = findLesson(read(courseId).id)
    if (!found) throw new Refusal('没有找到这一课', refusalCodes.noLesson)
    const { course, lesson } = found
    if (!lesson.free && course.price && !hasBought(db, 'course', course.id, visitor())) {
      throw new Refusal('请兑换课程后阅读', refusalCodes.courseNotBought, course.id)
    }
    return { title: lesson.title, content: markupOf(lesson.body) }
  }
}

const courseId = v.object({ id: wholeNumber })

const coverOf = (course: number) => pictureUrl(courseLists().course_covers[course] ?? '')

function courseWith(id: number): Course {
  const course = courses().find((candidate) => candidate.id === id)
  if (!course) throw new Refusal('没有找到这门课程')
  return course
}
