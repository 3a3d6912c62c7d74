/** What others see of a user, as columns of a query: few have given themselves a name. */
export const shownUser = `avatar_url, iif(nick_name = '', '一位星友', nick_name) AS nick_name`
