import { MINUTE } from '../core/clock';
import { channels } from './channels';
import type { Programme } from './model';

/**
 * A quarter of an hour in milliseconds. Each programme starts on a full quarter, and its id is
 * calculated from the number of that quarter and the channel.
 */
const QUARTER = 15 * MINUTE;
const MAX_CHANNELS = 100;

const schedules = new Map(
  channels.map(({ id, runningOrder }) => [
    id,
    {
      length: runningOrder.reduce((sum, slot) => sum + slot.length, 0),
      slots: runningOrder.map((slot, index) => ({
        ...slot,
        // Count the earlier uses and all uses of the slot in the schedule, because each use shows the
        // slot's next broadcast.
        previousUses: runningOrder.slice(0, index).filter((other) => other === slot).length,
        uses: runningOrder.filter((other) => other === slot).length,
      })),
    },
  ]),
);

/**
 * Returns the programmes of a channel that overlap the period, sorted by start. Channels repeat their
 * slots endlessly, each time with the next broadcast. So there are programmes for every date, and an id
 * always belongs to the same programme.
 */
export function programmesBetween(channelId: number, from: number, to: number): Programme[] {
  const schedule = schedules.get(channelId);
  if (!schedule) return [];
  const programmes: Programme[] = [];
  let repetition = Math.floor(from / schedule.length);
  let start = repetition * schedule.length;
  for (; start < to; repetition++) {
    for (const { length, broadcasts, previousUses, uses } of schedule.slots) {
      const end = start + length;
      const broadcast = broadcasts[(repetition * uses + previousUses) % broadcasts.length];
      if (broadcast && start < to && end > from) {
        const id = (start / QUARTER) * MAX_CHANNELS + channelId;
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
  const start = Math.floor(number / MAX_CHANNELS) * QUARTER;
  const [programme] = programmesBetween(number % MAX_CHANNELS, start, start + 1);
  return programme?.id === number ? programme : undefined;
}
