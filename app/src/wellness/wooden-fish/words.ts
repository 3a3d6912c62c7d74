/** What a knock on the wooden fish can be for. */
export const muyuWordTypeArr = ['功德', '桃花', '财运', '学业', '事业', '爱情', '婚姻', '人际']
