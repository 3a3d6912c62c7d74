import { shallowReactive } from 'vue'
import type { MeditationSoundInfo } from '@korvani/contract'
import { playInBackground } from '@/platform/audio'
import { fetchWhole } from '@/platform/wholeFile'
import { unroll } from './unroll'

export const idle = 0
export const playing = 1
export const paused = 2
export const ended = 3
/** Somebody wants to hear what has not come yet. */
export const loading = 4

/**
 * The one meditation that is heard. It is fetched and made ready when its page opens, so that the tap starts it at once,
 * and goes on while the screen is off.
 */
export const player = shallowReactive({
  playStatus: idle as number,
  /** In seconds. */
  currentTime: 0,
  /** Begins anew when it has ended. */
  loop: false,
  setPlayerInfo,
  setPlayerLoop: (loop: boolean) => {
    player.loop = loop
  },
  tapPlay,
  destroy
})

type Sound = ReturnType<typeof playInBackground>
let info: MeditationSoundInfo | undefined
let coming: Promise<Sound | undefined> | undefined
let held: Sound | undefined

/** Makes a sound ready. One that is already held goes on as it is. */
async function setPlayerInfo(next: MeditationSoundInfo) {
  if (coming && info?.url === next.url) return
  destroy()
  info = next
  await prepare(next)
}

async function prepare(next: MeditationSoundInfo) {
  const mine: Promise<Sound | undefined> = (coming = fetchSound(next.url).then(
    (sound) => (coming === mine ? hold(sound, next) : undefined),
    (error: unknown) => {
      // The next tap tries again.
      if (coming === mine) coming = undefined
      throw error
    }
  ))
  return mine
}

async function fetchSound(url: string) {
  const reply = await fetchWhole(url, { tries: 2 })
  return unroll(new Uint8Array(await reply.arrayBuffer()), reply.headers.get('Content-Type') ?? '')
}

function hold(sound: Blob, { title, sub_category, cover }: MeditationSoundInfo) {
  const mine: Sound = playInBackground(
    sound,
    { title, album: sub_category, artist: 'Korvani', cover },
    {
      play: () => follow(playing),
      pause: () => follow(paused),
      time: (seconds) => {
        if (held === mine) player.currentTime = seconds
      },
      end() {
        follow(ended)
        if (held === mine && player.loop) void mine.play()
      }
    }
  )
  /** What a sound tells that is held no longer concerns nobody. */
  const follow = (status: number) => {
    if (held === mine) player.playStatus = status
  }
  held = mine
  if (player.playStatus === idle) player.playStatus = paused
  return mine
}

/** Starts or pauses. Rejects when the sound cannot be had. */
async function tapPlay() {
  if (!info) return
  if (player.playStatus === playing || player.playStatus === loading) {
    player.playStatus = held ? paused : idle
    held?.pause()
    return
  }
  player.playStatus = held ? playing : loading
  try {
    // Within the tap where the sound is there: phones start nothing later.
    const sound = held ?? (await (coming ?? prepare(info)))
    if (sound && (player.playStatus === playing || player.playStatus === loading)) await sound.play()
  } catch (error) {
    player.playStatus = held ? paused : idle
    // The sound came too late for this tap; the next one starts it.
    if (!(error instanceof DOMException)) throw error
  }
}

function destroy() {
  const sound = held
  held = undefined
  coming = undefined
  sound?.end()
  player.playStatus = idle
  player.currentTime = 0
}
