import { randomInt } from 'node:crypto'
import { countOrRefuse, countToday, takeBack } from '../core/dailyCounts'
import type { Database } from '../core/database'
import { Refusal, type Context } from '../core/handlers'
import { sendCode } from './outbox'
import { hashSecret, matchesSecret } from './secrets'

const hour = 3_600_000
const mostGuesses = 5
const mostForOneRecipient = 10
/** A family, or a dormitory, asks from one address. */
const mostFromOneAddress = 20
/** Four digits are few: whoever could go on guessing at the codes of strangers would open one of their accounts. */
const mostWrongFromOneAddress = 20

/** What a code is good for: it opens nothing else. */
export type Purpose = 'login' | `bind-${number}`

/** Sends four digits to a phone number or an e-mail address. Those that were sent before end with it. */
export async function newCode(context: Context, recipient: string, purpose: Purpose, askedFrom: string) {
  const { db } = context
  // Counted before anything is hashed, which takes its time.
  const id = db.transaction(() => {
    const now = Date.now()
    db.run('DELETE FROM codes WHERE abs(sent_at - ?) >= ?', now, hour)
    if (countToday(db, wrongFrom(askedFrom)) >= mostWrongFromOneAddress) throw new Refusal(tooManyGuesses)
    if (countOf(db, 'recipient', recipient) >= mostForOneRecipient) {
      throw new Refusal('这一小时内的验证码已经发了10次，请过一会儿再试')
    }
    if (countOf(db, 'asked_from', askedFrom) >= mostFromOneAddress) {
      throw new Refusal('同一个网络里这一小时要的验证码太多，请过一会儿再试，或换一个网络')
    }
    const { lastInsertRowid } = db.run(
      "INSERT INTO codes (recipient, purpose, asked_from, hash, sent_at) VALUES (?, ?, ?, '', ?)",
      recipient,
      purpose,
      askedFrom,
      now
    )
    return Number(lastInsertRowid)
  })
  const code = String(randomInt(10_000)).padStart(4, '0')
  db.run('UPDATE codes SET hash = ? WHERE id = ?', await hashSecret(code), id)
  await sendCode(context, recipient, code)
}

function countOf(db: Database, column: 'recipient' | 'asked_from', value: string) {
  const now = Date.now()
  const row = db.get<{ count: number }>(
    `SELECT count(*) AS count FROM codes WHERE ${column} = ? AND sent_at > ? AND sent_at <= ?`,
    value,
    now - hour,
    now
  )
  return row?.count ?? 0
}

interface Guess {
  recipient: string
  purpose: Purpose
  code: string
  /** Where the guess comes from. */
  askedFrom: string
}

/**
 * Does what the code was asked for, once. When that is refused, nothing has happened and the code can be used again.
 */
export async function spendCode<Result>(db: Database, guess: Guess, use: () => Result) {
  const { id, hash, left, usedUp } = countGuess(db, guess)
  if (!(await matchesSecret(guess.code, hash))) {
    throw new Refusal(left ? `验证码不对，请看最新收到的一条，还可以试${left}次` : usedUp)
  }
  takeBack(db, wrongFrom(guess.askedFrom))
  return db.transaction(() => {
    const { changes } = db.run("UPDATE codes SET hash = '' WHERE id = ? AND hash <> ''", id)
    if (!changes) throw new Refusal('这个验证码已经用过，请重新获取')
    return use()
  })
}

/**
 * Counted before it is compared, so that of many guesses at once only five are looked at. Those of strangers are counted
 * apart: whoever asked for the code can still use it when they have used up theirs.
 */
function countGuess(db: Database, { recipient, purpose, askedFrom }: Guess) {
  return db.transaction(() => {
    const held = db.get<{ id: number; hash: string; isOwn: number; guesses: number }>(
      `UPDATE codes SET guesses = guesses + (asked_from = ?1), strange_guesses = strange_guesses + (asked_from <> ?1)
       WHERE id = (SELECT max(id) FROM codes WHERE recipient = ?2 AND purpose = ?3) AND abs(sent_at - ?4) < ?5
       RETURNING id, hash, asked_from = ?1 AS isOwn, iif(asked_from = ?1, guesses, strange_guesses) AS guesses`,
      askedFrom,
      recipient,
      purpose,
      Date.now(),
      hour
    )
    if (!held?.hash) throw new Refusal('没有可用的验证码，请重新获取')
    const { id, hash, isOwn, guesses } = held
    const left = mostGuesses - guesses
    const usedUp = isOwn
      ? '验证码输错了5次，已经作废，请重新获取'
      : '这个验证码在别的网络里输错了5次，只在获取它的网络里还能用。请重新获取'
    if (left < 0) throw new Refusal(usedUp)
    countOrRefuse(db, wrongFrom(askedFrom), mostWrongFromOneAddress, tooManyGuesses)
    return { id, hash, left, usedUp }
  })
}

const wrongFrom = (askedFrom: string) => `wrong code from ${askedFrom}`
const tooManyGuesses = '同一个网络里今天输错验证码的次数太多，请明天再试，或换一个网络'
