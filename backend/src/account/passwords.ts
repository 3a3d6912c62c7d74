import { countAnew, countOrRefuse, takeBack } from '../core/dailyCounts'
import type { Database } from '../core/database'
import { Refusal } from '../core/handlers'
import { tokenHash, type User } from '../core/user'
import { hashSecret, matchesSecret } from './secrets'
import { logIn } from './users'

const mostWrong = 20
/** Whoever guesses from many networks at once. */
const mostWrongFromEverywhere = 200
/** A few words open some account among thousands. */
const mostWrongFromOneAddress = 100

const mostNewPasswords = 20

export async function setPassword(db: Database, { id: userId, token }: User, password: string, askedFrom: string) {
  countOrRefuse(db, `new password of ${userId}`, mostNewPasswords, '今天换密码的次数太多，请明天再试')
  const hash = await hashSecret(password)
  db.transaction(() => {
    // Whoever knew the old one is out.
    const hadOne = db.get('SELECT 1 FROM passwords WHERE user_id = ?', userId)
    if (hadOne) db.run('DELETE FROM logins WHERE user_id = ? AND token_hash <> ?', userId, tokenHash(token))
    db.run(
      'INSERT INTO passwords (user_id, hash) VALUES (?, ?) ON CONFLICT (user_id) DO UPDATE SET hash = excluded.hash',
      userId,
      hash
    )
    // They were guesses at the old one.
    countAnew(db, wrongFor(userId), `${wrongFor(userId)} from ${askedFrom}`)
  })
}

/** The account goes by the number or the e-mail address that it is bound to. */
export async function logInByPassword(db: Database, account: string, password: string, askedFrom: string) {
  const held = db.get<{ id: number; hash: string | null }>(
    `SELECT id, hash FROM users LEFT JOIN passwords ON user_id = id
     WHERE (tel = ? AND tel <> '') OR (email = ? AND email <> '')`,
    account,
    account
  )
  // Names that nobody has are treated alike, so that nobody learns which ones exist.
  const own = wrongFor(held?.id ?? `? ${account}`)
  const network = `wrong password from ${askedFrom}`
  db.transaction(() => {
    countOrRefuse(
      db,
      network,
      mostWrongFromOneAddress,
      '同一个网络里今天输错密码的次数太多，请用验证码登录，或换一个网络'
    )
    // A stranger's mistakes close that way in for the stranger, not for the owner.
    countOrRefuse(db, `${own} from ${askedFrom}`, mostWrong, closed)
    countOrRefuse(db, own, mostWrongFromEverywhere, closed)
  })
  const matches = await matchesSecret(password, held?.hash ?? undefined)
  if (!held || !matches) throw new Refusal('账号或密码不对。没有设置过密码的话，请用验证码登录')
  return db.transaction(() => {
    countAnew(db, own, `${own} from ${askedFrom}`)
    takeBack(db, network)
    return logIn(db, held.id)
  })
}

const closed = '密码输错太多次，密码登录已关闭一天。现在可以用验证码登录'
const wrongFor = (account: number | string) => `wrong password for ${account}`
