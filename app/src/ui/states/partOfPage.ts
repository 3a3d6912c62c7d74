import { defineAsyncComponent, type Component } from 'vue'
import Coming from './Coming.vue'
import Lost from './Lost.vue'

/** In ms. It is shown when it comes after all. */
const patience = 30_000

/** A large part of a page, in a file of its own. Its place is never blank: it is on its way, or offers another try. */
export const partOfPage = (loader: () => Promise<{ default: Component }>): Component =>
  defineAsyncComponent({ loader, loadingComponent: Coming, errorComponent: Lost, delay: 0, timeout: patience })
