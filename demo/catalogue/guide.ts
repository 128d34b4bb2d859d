import { MINUTE } from '../core/clock';
import { channels } from './channels';
import type { Programme } from './model';

/** Every programme starts on a quarter of an hour, so quarter and channel name it. */
const QUARTER = 15 * MINUTE;
const MOST_CHANNELS = 100;

const rounds = new Map(
  channels.map(({ id, runningOrder }) => [
    id,
    {
      length: runningOrder.reduce((sum, slot) => sum + slot.length, 0),
      slots: runningOrder.map((slot, index) => ({
        ...slot,
        // A slot that stands in the order twice moves on by two broadcasts a round.
        before: runningOrder.slice(0, index).filter((other) => other === slot).length,
        times: runningOrder.filter((other) => other === slot).length,
      })),
    },
  ]),
);

/**
 * A channel's programmes that touch the window, ascending. A channel repeats its running order for
 * ever, with the next broadcast in every slot: yesterday and next week are always there, and an id
 * means the same programme on every day.
 */
export function programmesBetween(channelId: number, from: number, to: number): Programme[] {
  const round = rounds.get(channelId);
  if (!round) return [];
  const programmes: Programme[] = [];
  let turn = Math.floor(from / round.length);
  let start = turn * round.length;
  for (; start < to; turn++) {
    for (const { length, broadcasts, before, times } of round.slots) {
      const end = start + length;
      const broadcast = broadcasts[(turn * times + before) % broadcasts.length];
      if (broadcast && start < to && end > from) {
        const id = (start / QUARTER) * MOST_CHANNELS + channelId;
        programmes.push({ ...broadcast, id, channelId, start, end });
      }
      start = end;
    }
  }
  return programmes;
}

export function programmeById(id: string | number): Programme | undefined {
  const number = Number(id);
  if (!Number.isSafeInteger(number)) return undefined;
  const start = Math.floor(number / MOST_CHANNELS) * QUARTER;
  const [programme] = programmesBetween(number % MOST_CHANNELS, start, start + 1);
  return programme?.id === number ? programme : undefined;
}
