import type { InjectionKey, Ref } from 'vue'

/** Whether what `<Loaded>` shows is still what is wanted. `<Told>` follows it. */
export const staleKey: InjectionKey<Readonly<Ref<boolean>>> = Symbol('stale')
