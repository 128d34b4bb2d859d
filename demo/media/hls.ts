import {
  audioTracks,
  FRAMES_PER_SECOND,
  languageNames,
  languages,
  SEGMENT_SECONDS,
  videoTracks,
} from './clips';
import { isLive, type Stream, timeOf } from './streams';

const joinLines = (...parts: (string | string[])[]) => `${parts.flat().join('\n')}\n`;

function createMediaTag(type: string, group: string, name: string, language: string, file: string) {
  return `#EXT-X-MEDIA:TYPE=${type},GROUP-ID="${group}",NAME="${name}",LANGUAGE="${language}",AUTOSELECT=YES,URI="${file}.m3u8"`;
}

/** Returns the main playlist, which contains the URLs of the playlists of all tracks. */
export function createMainPlaylist(stream: Stream): string {
  const audioTags = languageNames.map((name) =>
    createMediaTag('AUDIO', 'sound', languages[name].name, name, name),
  );
  const subtitleTags = languageNames.map((name) =>
    createMediaTag(
      'SUBTITLES',
      'texts',
      languages[name].name,
      languages[name].locale,
      `subtitles-${name}`,
    ),
  );
  if (stream.isAudioOnly) {
    const { codec, bandwidth } = audioTracks.en;
    const variant = `#EXT-X-STREAM-INF:BANDWIDTH=${bandwidth},CODECS="${codec}",AUDIO="sound"`;
    return joinLines('#EXTM3U', '#EXT-X-VERSION:7', audioTags, variant, 'en.m3u8');
  }
  const groups = isLive(stream) ? 'AUDIO="sound",SUBTITLES="texts"' : 'AUDIO="sound"';
  const variants = Object.entries(videoTracks).flatMap(([name, track]) => [
    [
      `#EXT-X-STREAM-INF:BANDWIDTH=${track.bandwidth + audioTracks.en.bandwidth}`,
      `CODECS="${track.codec},${audioTracks.en.codec}"`,
      `RESOLUTION=${track.width}x${track.height}`,
      `FRAME-RATE=${FRAMES_PER_SECOND}`,
      groups,
    ].join(','),
    `${name}.m3u8`,
  ]);
  return joinLines(
    '#EXTM3U',
    '#EXT-X-VERSION:7',
    '#EXT-X-INDEPENDENT-SEGMENTS',
    audioTags,
    isLive(stream) ? subtitleTags : [],
    variants,
  );
}

/**
 * Number of segments in an update of a live playlist, for players that know the earlier segments. They
 * last ten minutes, because players in the background rarely request updates.
 */
const SEGMENTS_IN_UPDATE = 150;

/**
 * Returns the playlist of a track. With `isUpdate`, the playlist of a live stream contains only the
 * latest segments, for players that have loaded it before.
 */
export function createTrackPlaylist(track: string, stream: Stream, isUpdate = false): string {
  const { first, end, hasEnded } = stream;
  const skipped = isUpdate && !hasEnded ? Math.max(end - first - SEGMENTS_IN_UPDATE, 0) : 0;
  const isText = track.startsWith('subtitles');
  const segments = Array.from({ length: end - first - skipped }, (_, index) => {
    const file = `${first + skipped + index}.${isText ? 'vtt' : 'm4s'}`;
    return `#EXTINF:${SEGMENT_SECONDS},\n${track}/${file}`;
  });
  return joinLines(
    '#EXTM3U',
    '#EXT-X-VERSION:9',
    `#EXT-X-TARGETDURATION:${SEGMENT_SECONDS}`,
    `#EXT-X-MEDIA-SEQUENCE:${first}`,
    isLive(stream)
      ? `#EXT-X-SERVER-CONTROL:CAN-SKIP-UNTIL=${SEGMENTS_IN_UPDATE * SEGMENT_SECONDS}`
      : '#EXT-X-PLAYLIST-TYPE:VOD',
    stream.keepsAllSegments ? ['#EXT-X-PLAYLIST-TYPE:EVENT'] : [],
    skipped > 0 ? [`#EXT-X-SKIP:SKIPPED-SEGMENTS=${skipped}`] : [],
    isLive(stream) ? [`#EXT-X-PROGRAM-DATE-TIME:${timeOf(stream, first + skipped)}`] : [],
    isText ? [] : [`#EXT-X-MAP:URI="${track}/init.mp4"`],
    segments,
    hasEnded ? ['#EXT-X-ENDLIST'] : [],
  );
}
