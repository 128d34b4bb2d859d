import { videoById } from './catalogue';
import { channels } from './channels';
import type { Item } from './model';

/** Fights, and whatever is rated for 16 years or more. */
export function isMature(item: Item): boolean {
  switch (item.kind) {
    case 'video':
      return Number(item.rating) >= 16;
    case 'playlist':
      return item.videos.some(isMature);
    case 'season':
      return item.episodes.some(isMature);
    case 'series':
      return item.seasons.some(isMature);
    case 'event':
      return Boolean(item.bouts) || matureChannels.has(item.channelId);
    case 'channel':
      return matureChannels.has(item.id);
    case 'link':
      return false;
  }
}

/** Those that show such a title at any time. */
const matureChannels = new Set<number | undefined>(
  channels
    .filter(({ runningOrder }) =>
      runningOrder
        .flatMap(({ broadcasts }) => broadcasts)
        .some(({ genre, vodId }) => {
          const recording = vodId && videoById(vodId);
          return genre === 'Combat sports' || (recording && isMature(recording));
        }),
    )
    .map(({ id }) => id),
);
