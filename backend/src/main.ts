import { fileURLToPath } from 'node:url'
import { startBackend } from './backend'

const { PORT, DATA_DIR, VITE_REQUEST_SALT } = process.env

const backend = await startBackend({
  port: Number(PORT || 8080),
  dataDir: DATA_DIR || fileURLToPath(new URL('../../data', import.meta.url)),
  requestSalt: VITE_REQUEST_SALT
})
console.log(`Korvani answers on ${backend.url}`)

for (const signal of ['SIGINT', 'SIGTERM'] as const) process.once(signal, () => void backend.stop())
