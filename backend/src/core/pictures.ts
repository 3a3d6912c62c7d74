/** Where the cover lies that a text names. Pictures that belong to other pages lie among theirs. */
export const pictureUrl = (name: string) => `/static/app/${name.replace(/^(luck|meditation)\//, 'oss/$&')}.svg`
