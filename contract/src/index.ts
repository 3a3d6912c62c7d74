import type { AccountApi } from './account'

export * from './account'
export * from './envelope'
export * from './userRecords'

/** Every path of the server, with what is sent and what comes back. */
export type Api = AccountApi
export type Path = keyof Api
export type Body<P extends Path> = Api[P]['body']
export type Data<P extends Path> = Api[P]['data']
