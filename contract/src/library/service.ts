import type { PageOf } from '../core/paging'
import type { Press } from '../core/press'

export interface ChatMessage {
  /** 0 for the greeting, which nobody wrote. */
  id: number
  /** 0 for what the service says. */
  from_user_id: number
  content: string
}

/** What a user and the service have written to each other, as the staff sees it in a list. */
export interface Conversation {
  user_id: number
  nick_name: string
  /** The newest message, and when it came. */
  content: string
  create_time: string
  /** Nobody has answered it yet. */
  waits: boolean
}

/** Users write to the service as to the user 0. */
export interface ServiceApi {
  '/Message/ListByUser': { body: { page: number; num: number; to_user_id: 0 }; data: { list: ChatMessage[] } }
  /** Brings the message as it was kept, and what is answered at once. */
  '/Message/SendByUser': { body: Partial<Press> & { to_user_id: 0; content: string }; data: { list: ChatMessage[] } }
  '/Message/DelByUser': { body: { id: number }; data: null }

  /** For those who have the right to answer. */
  '/Admin/Conversations': { body: { page: number; num: number }; data: PageOf<Conversation> }
  '/Admin/Messages': { body: { user_id: number }; data: { nick_name: string; list: ChatMessage[] } }
  '/Admin/SendMessage': { body: Partial<Press> & { user_id: number; content: string }; data: { list: ChatMessage[] } }
  '/Admin/DelMessage': { body: { id: number }; data: null }
}
