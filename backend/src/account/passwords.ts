import { Refusal } from '../core/answers'
import type { Database } from '../core/database'
import { hashSecret, matchesSecret } from './secrets'
import { logIn } from './users'

const day = 24 * 3_600_000
const mostWrong = 20

export async function setPassword(db: Database, userId: number, password: string) {
  const hash = await hashSecret(password)
  db.transaction(() => {
    db.run(
      'INSERT INTO passwords (user_id, hash) VALUES (?, ?) ON CONFLICT (user_id) DO UPDATE SET hash = excluded.hash',
      userId,
      hash
    )
    // They were guesses at the old one.
    db.run('DELETE FROM wrong_passwords WHERE account = ?', String(userId))
  })
}

/** The account goes by the number or the e-mail address that it is bound to. */
export async function logInByPassword(db: Database, account: string, password: string) {
  const held = db.get<{ id: number; hash: string | null }>(
    `SELECT id, hash FROM users LEFT JOIN passwords ON user_id = id
     WHERE (tel = ? AND tel <> '') OR (email = ? AND email <> '')`,
    account,
    account
  )
  // Names that nobody has are treated alike, so that nobody learns which ones exist.
  const counted = held ? String(held.id) : `? ${account}`
  countGuess(db, counted)
  const matches = await matchesSecret(password, held?.hash ?? undefined)
  if (!held || !matches) throw new Refusal('账号或密码不对。没有设置过密码的话，请用验证码登录')
  return db.transaction(() => {
    db.run('DELETE FROM wrong_passwords WHERE account = ?', counted)
    return logIn(db, held.id)
  })
}

/** Counted before it is compared, so that many guesses at once get no further. */
function countGuess(db: Database, account: string) {
  const now = Date.now()
  db.transaction(() => {
    db.run('DELETE FROM wrong_passwords WHERE last_at <= ?', now - day)
    const { changes } = db.run(
      `INSERT INTO wrong_passwords (account, count, last_at) VALUES (?, 1, ?)
       ON CONFLICT (account) DO UPDATE SET count = count + 1, last_at = excluded.last_at WHERE count < ?`,
      account,
      now,
      mostWrong
    )
    if (!changes) throw new Refusal('密码输错太多次，密码登录已关闭一天。现在可以用验证码登录')
  })
}
