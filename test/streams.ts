import { eventsStarting } from '../demo/catalogue/events';
import { channels, films } from '../demo/catalogue/titles';
import { unlisted } from '../demo/catalogue/unlisted';
import { DAY, HOUR } from '../demo/core/clock';
import { ticketTo } from '../demo/media/tickets';
import type { startDemo } from '../demo/server';

export const [match] = eventsStarting(Date.now() - HOUR, Date.now());

const places = {
  film: `vod/${films[0]?.id}`,
  /** Encrypted, with a key for each quality; `keySystem.ts` lets Chromium play it. */
  protected: `vod/${unlisted.find(({ delivery }) => delivery === 'encrypted')?.id}`,
  /** A programme without a picture. */
  sound: `vod/${unlisted.find(({ delivery }) => delivery === 'sound')?.id}`,
  /** A live event that can come to its end. */
  match: `live/${match?.id}`,
  /** The same with all of it to go back to. */
  wholeMatch: `dvr/${match?.id}`,
  /** Only the last two minutes can be seen again. */
  live: `live/${channels[0]?.eventId}`,
  /** Live, with hours to go back to. */
  hours: `dvr/${channels[0]?.eventId}`,
};
export type Place = keyof typeof places;

const files = { hls: 'main.m3u8', 'hls-spare': 'main.m3u8', dash: 'main.mpd', texts: '' };
export type Format = keyof typeof files;

/** The addresses of a demo service's streams. */
export const streamsOf =
  (demo: Awaited<ReturnType<typeof startDemo>>) =>
  (place: Place, format: Format = 'hls', file = files[format]) => {
    const ticket = ticketTo(places[place], demo.world, DAY);
    return `${demo.address}/media/${format}/${places[place]}/${ticket}/${file}`;
  };
