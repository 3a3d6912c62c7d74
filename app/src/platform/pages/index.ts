export * from './page'
export * from './stack'
export { default as PageStack } from './PageStack.vue'
