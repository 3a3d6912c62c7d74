import MarkdownIt from 'markdown-it'

const markdown = new MarkdownIt({ breaks: true })

/** Our texts are written in markdown, and the app shows markup. */
export const markupOf = (text: string) => markdown.render(text)
