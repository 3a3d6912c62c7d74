import { createPinia } from 'pinia'
import { createApp } from 'vue'
import App from './App.vue'
import { routes } from './core/routes/table'
import { createPageRouter } from './platform/pages'
import { openStorage } from './platform/storage'

await openStorage()
createApp(App).use(createPinia()).use(createPageRouter(routes, 'pages/index/index')).mount('#app')
