import { h, type Component } from 'vue'

type Load = () => Promise<{ default: Component }>

/** For a page of what belongs to the user, who has to be logged in: nothing of it is left when somebody else is. */
export const forOwner = (load: Load): Load => {
  return async () => {
    const [{ default: OwnersPage }, { default: view }] = await Promise.all([import('./OwnersPage.vue'), load()])
    return { default: () => h(OwnersPage, { view }) }
  }
}
