import { resolve } from 'node:path'
import { fileURLToPath } from 'node:url'
import { startBackend } from './backend'

const { PORT, DATA_DIR, APP_DIR, VITE_REQUEST_SALT } = process.env
const port = Number(PORT || 8080)
const root = fileURLToPath(new URL('../..', import.meta.url))

const backend = await startBackend({
  port,
  dataDir: resolve(root, DATA_DIR || 'data'),
  appDir: resolve(root, APP_DIR || 'app/dist'),
  requestSalt: VITE_REQUEST_SALT
}).catch((error: NodeJS.ErrnoException) => {
  if (error.code !== 'EADDRINUSE') throw error
  console.error(`Another program uses port ${port}. The setting PORT chooses another one.`)
  process.exit(1)
})
console.log(`Korvani answers on ${backend.url}`)

for (const signal of ['SIGINT', 'SIGTERM'] as const) process.once(signal, () => void backend.stop())
