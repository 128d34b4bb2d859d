import { videoById } from '../catalogue/catalogue';
import { requireFound } from '../core/http';
import { type Call, forAnyone } from '../core/routes';
import { mediaAnswer } from './answer';
import {
  clips,
  languageNames,
  openingOf,
  pictureTracks,
  ROUND,
  segmentOf,
  silentClip,
  stillOf,
  trackNames,
} from './clips';
import { dashManifest } from './dash';
import { encryptedOpening, encryptedSegment } from './encryption';
import { hlsSegments, hlsTracks } from './hls';
import { licenceFor } from './licences';
import { previews } from './previews';
import { type Stream, streamOf } from './streams';
import { chapterTitles, stills, subtitles, subtitlesIn, ttmlIn } from './texts';
import { checkTicket } from './tickets';
import { ttmlOpening, ttmlSegment } from './ttml';

/** Every source has the same files. They have names of their own so that one can fail alone. */
export const sources = ['hls', 'hls-spare', 'dash', 'texts'] as const;

interface Place {
  source: string;
  kind: string;
  id: string;
  ticket: string;
}

const VTT = 'text/vtt; charset=utf-8';

const types: Record<string, string> = {
  m3u8: 'application/x-mpegURL',
  mpd: 'application/dash+xml',
  vtt: VTT,
  bif: 'application/octet-stream',
  jpg: 'image/jpeg',
};

type File = (stream: Stream, call: Call<Place>) => string | Buffer;

const files = new Map<string, File>([
  ['main.m3u8', hlsTracks],
  ['main.mpd', (stream, { world }) => dashManifest(stream, world.clock.now())],
  ['chapters.vtt', (_, { params }) => chapterTitles(requireFound(videoById(params.id), 'video'))],
  ['stills.vtt', (stream, { origin }) => stills(stream, `${origin}/media/stills`)],
  ['previews.bif', previews],
  ...languageNames.map((name): [string, File] => [
    `subtitles-${name}.vtt`,
    (stream) => subtitles(stream, name),
  ]),
  ...[...trackNames, ...languageNames.map((name) => `subtitles-${name}`)].map(
    (name): [string, File] => [
      `${name}.m3u8`,
      (stream, { query }) => hlsSegments(name, stream, query.has('_HLS_skip')),
    ],
  ),
]);

function streamFor({ params, world }: Call<Place>): Stream {
  const { source, kind, id, ticket } = params;
  requireFound(
    sources.find((name) => name === source),
    'source',
  );
  checkTicket(ticket, `${kind}/${id}`, world);
  return streamOf(kind, id, world);
}

/** The number in "17.m4s", when the stream has come that far. */
function numberIn(file: string, { end }: Stream): number {
  const number = Number(/^(\d+)\.(m4s|vtt)$/.exec(file)?.[1]);
  return requireFound(number < end ? number : undefined, 'segment');
}

export const mediaRoutes = [
  forAnyone.post('/media/licence/:kind/:id', (call) => {
    const { kind, id } = call.params;
    const ticket = call.headers.authorization?.replace(/^Bearer /, '') ?? '';
    checkTicket(ticket, `${kind}/${id}`, call.world);
    return licenceFor(streamOf(kind, id, call.world), call);
  }),

  forAnyone.get('/media/stills/:clip/:file', (call) => {
    const clip = clips.find((name) => name === call.params.clip);
    const place = Number(/^(\d)\.jpg$/.exec(call.params.file)?.[1]);
    const still = clip && place < ROUND ? stillOf(clip, place) : undefined;
    return mediaAnswer(call, 'image/jpeg', requireFound(still, 'picture'));
  }),

  forAnyone.get('/media/clips/:file', (call) => {
    const clip = clips.find((name) => `${name}.mp4` === call.params.file);
    return mediaAnswer(call, 'video/mp4', silentClip(requireFound(clip, 'clip')));
  }),

  forAnyone.get('/media/:source/:kind/:id/:ticket/:file', (call) => {
    const { file } = call.params;
    const stream = streamFor(call);
    const type = types[file.split('.').at(-1) ?? ''] ?? '';
    return mediaAnswer(call, type, requireFound(files.get(file), 'file')(stream, call));
  }),

  forAnyone.get('/media/:source/:kind/:id/:ticket/:track/:file', (call) => {
    const { track, file } = call.params;
    const stream = streamFor(call);
    const language = languageNames.find((name) => track === `subtitles-${name}`);
    if (language && file.endsWith('.vtt')) {
      return mediaAnswer(call, VTT, subtitlesIn(numberIn(file, stream), stream, language));
    }
    if (language) {
      const number = file === 'init.mp4' ? undefined : numberIn(file, stream);
      const part =
        number === undefined ? ttmlOpening : ttmlSegment(number, ttmlIn(number, stream, language));
      return mediaAnswer(call, 'application/mp4', part);
    }
    const name = requireFound(
      trackNames.find((candidate) => candidate === track),
      'track',
    );
    const isPicture = name in pictureTracks;
    const type = isPicture ? 'video/mp4' : 'audio/mp4';
    const key = stream.keyOf?.(name);
    if (file === 'init.mp4') {
      const opening = openingOf(name);
      return mediaAnswer(call, type, key ? encryptedOpening(opening, key) : opening);
    }
    const number = numberIn(file, stream);
    const segment = segmentOf(stream.clipAt(number), name, number);
    return mediaAnswer(
      call,
      type,
      key ? encryptedSegment(segment, number, key, isPicture) : segment,
    );
  }),
];
