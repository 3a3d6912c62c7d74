/** Pictures that come with the app. */
export const getAppImageSrc = (name: string) => `/static/app/oss/app-ui/${name}`

const host: string = import.meta.env['VITE_PICTURES'] ?? '/static/app/oss/'

/** The address of a picture that the server keeps: card decks, banners, backgrounds. */
export const korvaniOss = (path: string) => host + path.replace(/^\//, '')
