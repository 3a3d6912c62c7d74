import { createPinia } from 'pinia'
import { createApp } from 'vue'
import App from './App.vue'
import { offerDeveloperHandle } from './core/developer'
import { tellFailures } from './core/failures'
import { initLanguage } from './core/language'
import { launch } from './core/launch'
import { routes } from './core/routes/table'
import { addTemplateHelpers } from './core/templateHelpers'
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
