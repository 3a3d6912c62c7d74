import { randomInt } from 'node:crypto'
import { Refusal, type House } from '../core/answers'
import type { Database } from '../core/database'
import { sendCode } from './outbox'
import { hashSecret, matchesSecret } from './secrets'

const hour = 3_600_000
const day = 24 * hour
const mostGuesses = 5
const mostForOneRecipient = 10
/** A family, or a dormitory, asks from one address. */
const mostFromOneAddress = 20
/** Four digits are few: whoever could go on guessing at the codes of strangers would open one of their accounts. */
const mostWrongFromOneAddress = 20

/** What a code is good for: it opens nothing else. */
export type Purpose = 'login' | `bind-${number}`

/** Sends four digits to a phone number or an e-mail address. Those that were sent before end with it. */
export async function newCode(house: House, recipient: string, purpose: Purpose, askedFrom: string) {
  const { db } = house
  const code = String(randomInt(10_000)).padStart(4, '0')
  const hash = await hashSecret(code)
  db.transaction(() => {
    db.run('DELETE FROM codes WHERE sent_at <= ?', Date.now() - day)
    if (wrongGuesses(db, askedFrom) >= mostWrongFromOneAddress) throw new Refusal(tooManyGuesses)
    if (countOf(db, 'recipient', recipient) >= mostForOneRecipient) {
      throw new Refusal('这一小时内的验证码已经发了10次，请过一会儿再试')
    }
    if (countOf(db, 'asked_from', askedFrom) >= mostFromOneAddress) {
      throw new Refusal('同一个网络里这一小时要的验证码太多，请过一会儿再试，或换一个网络')
    }
    db.run(
      'INSERT INTO codes (recipient, purpose, asked_from, hash, sent_at) VALUES (?, ?, ?, ?, ?)',
      recipient,
      purpose,
      askedFrom,
      hash,
      Date.now()
    )
  })
  await sendCode(house, recipient, code)
}

function countOf(db: Database, column: 'recipient' | 'asked_from', value: string) {
  const row = db.get<{ count: number }>(
    `SELECT count(*) AS count FROM codes WHERE ${column} = ? AND sent_at > ?`,
    value,
    Date.now() - hour
  )
  return row?.count ?? 0
}

/** Today's wrong guesses at codes that were asked for from there. */
function wrongGuesses(db: Database, askedFrom: string) {
  const row = db.get<{ count: number }>(
    "SELECT total(min(guesses, ?)) AS count FROM codes WHERE asked_from = ? AND hash <> '' AND sent_at > ?",
    mostGuesses,
    askedFrom,
    Date.now() - day
  )
  return row?.count ?? 0
}

/**
 * Does what the code was asked for, once. When that is refused, nothing has happened and the code can be used again.
 */
export async function spendCode<Result>(
  db: Database,
  { recipient, purpose, code }: { recipient: string; purpose: Purpose; code: string },
  use: () => Result
) {
  // Counted before it is compared: of many guesses at once only five are looked at.
  const guess = db.get<{ id: number; hash: string; guesses: number; asked_from: string }>(
    `UPDATE codes SET guesses = guesses + 1
     WHERE id = (SELECT max(id) FROM codes WHERE recipient = ? AND purpose = ?) AND sent_at > ?
     RETURNING id, hash, guesses, asked_from`,
    recipient,
    purpose,
    Date.now() - hour
  )
  if (!guess?.hash) throw new Refusal('没有可用的验证码，请重新获取')
  const left = mostGuesses - guess.guesses
  if (left < 0) throw new Refusal(usedUp)
  if (wrongGuesses(db, guess.asked_from) > mostWrongFromOneAddress) throw new Refusal(tooManyGuesses)
  if (!(await matchesSecret(code, guess.hash))) {
    throw new Refusal(left ? `验证码不对，请看最新收到的一条，还可以试${left}次` : usedUp)
  }
  return db.transaction(() => {
    const { changes } = db.run("UPDATE codes SET hash = '' WHERE id = ? AND hash <> ''", guess.id)
    if (!changes) throw new Refusal('这个验证码已经用过，请重新获取')
    return use()
  })
}

const usedUp = '验证码输错了5次，已经作废，请重新获取'
const tooManyGuesses = '同一个网络里今天输错验证码的次数太多，请明天再试，或换一个网络'
