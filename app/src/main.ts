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
import { keepAppOnDevice } from './platform/offline'
import { createPageRouter } from './platform/pages'
import { openStorage } from './platform/storage'

await openStorage()
chooseSimulatedDevice()

const app = createApp(App).use(createPinia())
addTemplateHelpers(app)
tellFailures(app)
await initLanguage()
launch()
app.use(createPageRouter(routes, 'pages/index/index')).mount('#app')
keepAppOnDevice()
offerDeveloperHandle()
