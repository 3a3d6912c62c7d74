import { resolve } from 'node:path'
import { fileURLToPath } from 'node:url'
import { startBackend } from './backend'

const { PORT, DATA_DIR, APP_DIR, VITE_REQUEST_SALT } = process.env
const root = fileURLToPath(new URL('../..', import.meta.url))

const backend = await startBackend({
  port: Number(PORT || 8080),
  dataDir: resolve(root, DATA_DIR || 'data'),
  appDir: resolve(root, APP_DIR || 'app/dist'),
  requestSalt: VITE_REQUEST_SALT
})
console.log(`Korvani answers on ${backend.url}`)

for (const signal of ['SIGINT', 'SIGTERM'] as const) process.once(signal, () => void backend.stop())
