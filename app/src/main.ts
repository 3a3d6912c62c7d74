import { createPinia } from 'pinia'
import { createApp } from 'vue'
import { offerDeveloperHandle } from '@/core/start/developer'
import { launch } from '@/core/start/launch'
import App from './App.vue'
import { tellFailures } from './core/failures'
import { addTemplateHelpers } from './core/templateHelpers'
import { initLanguage } from './core/words/language'
import { routes } from './pages'
import { chooseSimulatedDevice } from './platform/device'
import { createPageRouter } from './platform/pages'
import { openStorage } from './platform/storage'

chooseSimulatedDevice()
const router = createPageRouter(routes, 'pages/index/index')
await openStorage()

const app = createApp(App).use(createPinia())
addTemplateHelpers(app)
tellFailures(app)
await initLanguage()
launch()
app.use(router).mount('#app')
offerDeveloperHandle()
