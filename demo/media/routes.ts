/*
 * Answers the HTTP requests of media players: licences, preview images, silent clips and the files
 * of streams. The URL of a stream's file contains a ticket, which is checked before the stream is
 * looked up. A file directly in the stream's folder is created by the function listed for its
 * name, while files one level deeper are the segments of a track or of subtitles. Names from the
 * URL are compared with known lists, and whatever doesn't match ends in a "not found" error from
 * `requireFound`.
 */
import { videoById } from '../catalogue/catalogue';
import { requireFound } from '../core/http';
import { type Call, forAnyone } from '../core/routes';
import {
  clips,
  initSegmentOf,
  languageNames,
  SEGMENTS_PER_CLIP,
  segmentOf,
  silentVideoOf,
  thumbnailOf,
  trackNames,
  videoTracks,
} from './clips';
import { createMediaResponse } from './createMediaResponse';
import { dashManifest } from './dash';
import { encryptInitSegment, encryptSegment } from './encryption';
import { createMainPlaylist, createTrackPlaylist } from './hls';
import { licenceFor } from './licences';
import { createThumbnailsFile } from './previews';
import { type Stream, streamOf } from './streams';
import {
  createChapterTitles,
  createSubtitles,
  createSubtitlesOfSegment,
  createThumbnailList,
  createTtmlOfSegment,
} from './texts';
import { checkTicket } from './tickets';
import { createTtmlSegment, ttmlInitSegment } from './ttml';

/**
 * The folders of a stream. All of them contain the same files, but with different URLs, so that tests
 * can make the requests to a single folder fail.
 */
export const sources = ['hls', 'hls-spare', 'dash', 'texts'] as const;

interface StreamParams {
  source: string;
  kind: string;
  id: string;
  ticket: string;
}

const VTT = 'text/vtt; charset=utf-8';

/**
 * The content types by file extension, for the files directly in a stream's folder.
 */
const mimeTypes: Record<string, string> = {
  m3u8: 'application/x-mpegURL',
  mpd: 'application/dash+xml',
  vtt: VTT,
  bif: 'application/octet-stream',
  jpg: 'image/jpeg',
};

type File = (stream: Stream, call: Call<StreamParams>) => string | Buffer;

/**
 * The key is the complete file name in the URL. The entries for languages and tracks are
 * generated, so a new one in the lists gets its playlist here without further changes. Subtitles
 * have both a complete VTT file and a playlist of segments.
 */
const files = new Map<string, File>([
  ['main.m3u8', createMainPlaylist],
  ['main.mpd', (stream, { world }) => dashManifest(stream, world.clock.now())],
  [
    'chapters.vtt',
    (_, { params }) => createChapterTitles(requireFound(videoById(params.id), 'video')),
  ],
  ['stills.vtt', (stream, { origin }) => createThumbnailList(stream, `${origin}/media/stills`)],
  ['previews.bif', createThumbnailsFile],
  ...languageNames.map((name): [string, File] => [
    `subtitles-${name}.vtt`,
    (stream) => createSubtitles(stream, name),
  ]),
  ...[...trackNames, ...languageNames.map((name) => `subtitles-${name}`)].map(
    (name): [string, File] => [
      `${name}.m3u8`,
      (stream, { query }) => createTrackPlaylist(name, stream, query.has('_HLS_skip')),
    ],
  ),
]);

/**
 * Both routes for stream files start here. The ticket is checked against the kind and id in the
 * same URL, and the source only has to be a known one, because it makes no difference to the
 * content.
 */
function streamFor({ params, world }: Call<StreamParams>): Stream {
  const { source, kind, id, ticket } = params;
  requireFound(
    sources.find((name) => name === source),
    'source',
  );
  checkTicket(ticket, `${kind}/${id}`, world);
  return streamOf(kind, id, world);
}

/**
 * Returns the number of a segment from its file name, such as "17.m4s". Throws a "not found" error if
 * the stream hasn't reached that segment yet.
 */
function parseSegmentNumber(file: string, { end }: Stream): number {
  // A name that doesn't match gives `NaN`. As `NaN < end` is false, it leads to the same error as
  // a number that is too high.
  const number = Number(/^(\d+)\.(m4s|vtt)$/.exec(file)?.[1]);
  return requireFound(number < end ? number : undefined, 'segment');
}

export const mediaRoutes = [
  forAnyone.post('/media/licence/:kind/:id', (call) => {
    const { kind, id } = call.params;
    // Licence requests carry the ticket in the `Authorization` header instead of the URL. Without
    // that header, an empty ticket is checked.
    const ticket = call.headers.authorization?.replace(/^Bearer /, '') ?? '';
    checkTicket(ticket, `${kind}/${id}`, call.world);
    return licenceFor(streamOf(kind, id, call.world), call);
  }),

  forAnyone.get('/media/stills/:clip/:file', (call) => {
    const clip = clips.find((name) => name === call.params.clip);
    // Accepts a single digit, so "3.jpg" gives 3. Other names give `NaN`, which fails the
    // comparison below and leaves no thumbnail.
    const index = Number(/^(\d)\.jpg$/.exec(call.params.file)?.[1]);
    const thumbnail = clip && index < SEGMENTS_PER_CLIP ? thumbnailOf(clip, index) : undefined;
    return createMediaResponse(call, 'image/jpeg', requireFound(thumbnail, 'thumbnail'));
  }),

  forAnyone.get('/media/clips/:file', (call) => {
    const clip = clips.find((name) => `${name}.mp4` === call.params.file);
    return createMediaResponse(call, 'video/mp4', silentVideoOf(requireFound(clip, 'clip')));
  }),

  forAnyone.get('/media/:source/:kind/:id/:ticket/:file', (call) => {
    const { file } = call.params;
    const stream = streamFor(call);
    // The type comes from the part after the last dot, "m3u8" for "main.m3u8". The empty fallback
    // isn't sent for an unknown file, because `requireFound` throws before the response is
    // created.
    const type = mimeTypes[file.split('.').at(-1) ?? ''] ?? '';
    return createMediaResponse(call, type, requireFound(files.get(file), 'file')(stream, call));
  }),

  forAnyone.get('/media/:source/:kind/:id/:ticket/:track/:file', (call) => {
    const { track, file } = call.params;
    const stream = streamFor(call);
    const language = languageNames.find((name) => track === `subtitles-${name}`);
    // Subtitle segments exist in two formats in the same folder: plain VTT, and TTML inside MP4.
    // The file extension decides between them.
    if (language && file.endsWith('.vtt')) {
      return createMediaResponse(
        call,
        VTT,
        createSubtitlesOfSegment(parseSegmentNumber(file, stream), stream, language),
      );
    }
    if (language) {
      // The init segment has no number. The check below compares with `undefined` because 0 is a
      // valid segment number.
      const number = file === 'init.mp4' ? undefined : parseSegmentNumber(file, stream);
      const part =
        number === undefined
          ? ttmlInitSegment
          : createTtmlSegment(number, createTtmlOfSegment(number, stream, language));
      return createMediaResponse(call, 'application/mp4', part);
    }
    const name = requireFound(
      trackNames.find((candidate) => candidate === track),
      'track',
    );
    const isVideo = name in videoTracks;
    const type = isVideo ? 'video/mp4' : 'audio/mp4';
    // Streams without encryption have no `keyOf`, so the key is `undefined` and the segments are
    // sent as they are.
    const key = stream.keyOf?.(name);
    // Has to come before the number is parsed, since `parseSegmentNumber` would reject "init.mp4".
    if (file === 'init.mp4') {
      const initSegment = initSegmentOf(name);
      return createMediaResponse(
        call,
        type,
        key ? encryptInitSegment(initSegment, key) : initSegment,
      );
    }
    const number = parseSegmentNumber(file, stream);
    // The clip can change in the course of a stream, so it is looked up for each segment number.
    const segment = segmentOf(stream.clipAt(number), name, number);
    return createMediaResponse(
      call,
      type,
      key ? encryptSegment(segment, number, key, isVideo) : segment,
    );
  }),
];
