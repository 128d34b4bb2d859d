import { videoById } from '../catalogue/catalogue';
import { found } from '../core/answer';
import { type Call, forAnyone } from '../core/routes';
import { mediaAnswer } from './answer';
import { clips, languageNames, openingOf, ROUND, segmentOf, stillOf, trackNames } from './clips';
import { dashManifest, hlsSegments, hlsTracks } from './manifests';
import { previews } from './previews';
import { type Stream, streamOf } from './streams';
import { chapterTitles, stills, subtitles } from './texts';
import { checkTicket } from './tickets';

/** Every source has the same files. They have names of their own so that one can fail alone. */
export const sources = ['hls', 'hls-spare', 'dash', 'texts'] as const;

interface Place {
  source: string;
  kind: string;
  id: string;
  ticket: string;
}

const types: Record<string, string> = {
  m3u8: 'application/x-mpegURL',
  mpd: 'application/dash+xml',
  vtt: 'text/vtt; charset=utf-8',
  bif: 'application/octet-stream',
  jpg: 'image/jpeg',
};

type File = (stream: Stream, call: Call<Place>) => string | Buffer;

const files = new Map<string, File>([
  ['main.m3u8', hlsTracks],
  ['main.mpd', (stream, { world }) => dashManifest(stream, world.clock.now())],
  ['chapters.vtt', (_, { params }) => chapterTitles(found(videoById(params.id), 'video'))],
  ['stills.vtt', (stream, { origin }) => stills(stream, `${origin}/media/stills`)],
  ['previews.bif', previews],
  ...trackNames.map((name): [string, File] => [
    `${name}.m3u8`,
    (stream) => hlsSegments(name, stream),
  ]),
  ...languageNames.map((name): [string, File] => [
    `${name}.vtt`,
    (stream) => subtitles(stream, name),
  ]),
]);

function streamFor({ params, world }: Call<Place>): Stream {
  const { source, kind, id, ticket } = params;
  found(
    sources.find((name) => name === source),
    'source',
  );
  checkTicket(ticket, `${kind}/${id}`, world);
  return streamOf(kind, id, world.clock.now());
}

/** "17.m4s" is segment 17; before any segment a player reads "init.mp4". */
function partOf(track: (typeof trackNames)[number], file: string, stream: Stream): Buffer {
  if (file === 'init.mp4') return openingOf(track);
  const number = Number(/^(\d+)\.m4s$/.exec(file)?.[1]);
  const isThere = number < stream.end;
  return segmentOf(stream.clipAt(found(isThere ? number : undefined, 'segment')), track, number);
}

export const mediaRoutes = [
  forAnyone.get('/media/stills/:clip/:file', (call) => {
    const clip = clips.find((name) => name === call.params.clip);
    const place = Number(/^(\d)\.jpg$/.exec(call.params.file)?.[1]);
    const still = clip && place < ROUND ? stillOf(clip, place) : undefined;
    return mediaAnswer(call, 'image/jpeg', found(still, 'picture'));
  }),

  forAnyone.get('/media/:source/:kind/:id/:ticket/:file', (call) => {
    const { file } = call.params;
    const stream = streamFor(call);
    const type = types[file.split('.').at(-1) ?? ''] ?? '';
    return mediaAnswer(call, type, found(files.get(file), 'file')(stream, call));
  }),

  forAnyone.get('/media/:source/:kind/:id/:ticket/:track/:file', (call) => {
    const { track, file } = call.params;
    const stream = streamFor(call);
    const name = found(
      trackNames.find((candidate) => candidate === track),
      'track',
    );
    return mediaAnswer(call, Number(name) ? 'video/mp4' : 'audio/mp4', partOf(name, file, stream));
  }),
];
