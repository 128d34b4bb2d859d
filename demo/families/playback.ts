/*
 * Gives players access to streams in two steps. A viewer first asks for a title and, after the
 * checks of visibility and access, gets a callback URL. The player then loads that URL and gets
 * the addresses of manifests, subtitles and thumbnails. The second step reads no viewer, so the
 * ticket in the query carries the permission from the first.
 */
import { videoById } from '../catalogue/catalogue';
import { eventById } from '../catalogue/events';
import type { Item } from '../catalogue/model';
import { DAY, MINUTE } from '../core/clock';
import { HttpError } from '../core/http';
import { type Call, forAnyone, forViewer, type ViewerCall } from '../core/routes';
import { languageNames, languages } from '../media/clips';
import { mediaRoutes, type sources } from '../media/routes';
import { isLive, streamOf } from '../media/streams';
import { checkTicket, createTicket } from '../media/tickets';
import { accessOf } from '../records/access';
import type { Recipient } from '../records/records';
import { requireTitle } from '../records/visibility';

/**
 * Returns a URL from which the player loads the URLs of a title's streams. It is valid for 5 minutes.
 * Returns undefined if the title has no streams or the viewer may not watch it.
 */
export function playerUrlCallbackOf(item: Item, call: Recipient): string | undefined {
  if (item.kind !== 'video' && item.kind !== 'event') return undefined;
  if (accessOf(item, call).accessLevel !== 'GRANTED') return undefined;
  // The ticket is bound to this path, and the callback route checks it against `${kind}/${id}`
  // from the URL. Both must be built alike: video 7 gives "vod/7" in either place.
  const path = `${item.kind === 'video' ? 'vod' : 'live'}/${item.id}`;
  const ticket = createTicket(path, call.world, 5 * MINUTE);
  return `${call.origin}/api/playback/${path}?ticket=${ticket}`;
}

function callbackFor(item: Item, call: Recipient) {
  const playerUrlCallback = playerUrlCallbackOf(item, call);
  if (!playerUrlCallback) throw new HttpError(403, 'The viewer may not watch this title');
  return { playerUrlCallback };
}

const videoCallback = (call: ViewerCall<{ id: string }>) =>
  callbackFor(requireTitle(videoById(call.params.id), call), call);

const eventCallback = (id: string | null, call: ViewerCall) =>
  callbackFor(requireTitle(eventById(id ?? ''), call), call);

/**
 * Returns the URLs of a title's streams, subtitles and thumbnails. An event that hasn't started has
 * none.
 */
function playbackOf(kind: string, id: string, { world, origin }: Call) {
  const stream = streamOf(kind, id, world);
  // An empty range, such as first 10 and end 10, leaves nothing to play. The player then gets an
  // empty object instead of an error.
  if (stream.end <= stream.first) return {};

  const path = `${kind}/${id}`;
  // For a rewindable event the path begins with "dvr", so the ticket of the callback, made for
  // "live", can't be reused here. This one also lasts a day instead of 5 minutes.
  const ticket = createTicket(path, world, DAY);
  const urlOf = (source: (typeof sources)[number], file: string) =>
    `${origin}/media/${source}/${path}/${ticket}/${file}`;
  const texts = {
    subtitles: languageNames.map((name) => ({
      format: 'vtt',
      language: languages[name].locale,
      url: urlOf('texts', `subtitles-${name}.vtt`),
    })),
    annotations: {
      titles: urlOf('texts', 'chapters.vtt'),
      thumbnails: urlOf('texts', 'stills.vtt'),
    },
    thumbnailsPreview: urlOf('texts', 'previews.bif'),
  };
  // For live and audio-only streams, subtitles is undefined and otherFields is empty, so none of
  // the text files are offered.
  const { subtitles, ...otherFields } = isLive(stream) || stream.isAudioOnly ? {} : texts;
  const dash = { url: urlOf('dash', 'main.mpd'), subtitles };
  const drm = {
    url: `${origin}/media/licence/${path}`,
    jwtToken: ticket,
    keySystems: ['WIDEVINE'],
    encryptionMode: 'CTR',
  };
  // A stream with keyOf is offered as DASH only, with DRM data in its single entry and PLAYREADY
  // as a second key system.
  if (stream.keyOf) {
    const keySystems = ['WIDEVINE', 'PLAYREADY'];
    return { dash: [{ ...dash, drm: { ...drm, keySystems } }], ...otherFields };
  }
  return {
    hls: [
      { url: urlOf('hls', 'main.m3u8'), subtitles },
      { url: urlOf('hls-spare', 'main.m3u8'), subtitles },
    ],
    dash: [
      dash,
      // Offer the stream a second time with DRM data: Android devices don't play DASH without it.
      { ...dash, drm },
    ],
    ...otherFields,
  };
}

export const playbackRoutes = [
  forViewer.get('/api/v3/stream/vod/:id', videoCallback),
  forViewer.get('/api/v2/stream/vod/:id', videoCallback),
  forViewer.get('/api/v2/stream/event/:id', (call) => eventCallback(call.params.id, call)),
  forViewer.get('/api/v2/stream', (call) => eventCallback(call.query.get('eventId'), call)),

  forAnyone.get('/api/playback/:kind/:id', (call) => {
    const { kind, id } = call.params;
    checkTicket(call.query.get('ticket'), `${kind}/${id}`, call.world);
    // The ticket has been checked against the "live" path before the kind changes to "dvr". For
    // other kinds the dvr parameter has no effect.
    const canRewind = kind === 'live' && call.query.get('dvr') === 'true';
    return playbackOf(canRewind ? 'dvr' : kind, id, call);
  }),

  ...mediaRoutes,
];
