import { eventsStarting } from '../demo/catalogue/events';
import { channels, films } from '../demo/catalogue/titles';
import { unlisted } from '../demo/catalogue/unlisted';
import { DAY, HOUR } from '../demo/core/clock';
import { createTicket } from '../demo/media/tickets';
import type { startDemo } from '../demo/server';

export const [match] = eventsStarting(Date.now() - HOUR, Date.now());

const streams = {
  film: `vod/${films[0]?.id}`,
  /** An encrypted film with a key for each quality. Chromium plays it with `installKeySystems`. */
  protected: `vod/${unlisted.find(({ delivery }) => delivery === 'encrypted')?.id}`,
  audioOnly: `vod/${unlisted.find(({ delivery }) => delivery === 'sound')?.id}`,
  /** A live event, which has an end. Seeking is limited to the last two minutes. */
  match: `live/${match?.id}`,
  /** Like `match`, but the viewer can seek back to the beginning of the event. */
  matchDvr: `dvr/${match?.id}`,
  /** A live channel. Seeking is limited to the last two minutes. */
  live: `live/${channels[0]?.eventId}`,
  /** Like `live`, but the viewer can seek back by 24 hours. */
  liveDvr: `dvr/${channels[0]?.eventId}`,
};
export type StreamName = keyof typeof streams;

const files = { hls: 'main.m3u8', 'hls-spare': 'main.m3u8', dash: 'main.mpd', texts: '' };
export type Format = keyof typeof files;

/** Returns a function that returns the URLs of a demo service's streams. */
export const createStreamUrls =
  (demo: Awaited<ReturnType<typeof startDemo>>) =>
  (name: StreamName, format: Format = 'hls', file = files[format]) => {
    const ticket = createTicket(streams[name], demo.world, DAY);
    return `${demo.address}/media/${format}/${streams[name]}/${ticket}/${file}`;
  };
