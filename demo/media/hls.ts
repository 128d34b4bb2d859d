import {
  FRAMES_A_SECOND,
  languageNames,
  languages,
  pictureTracks,
  SEGMENT,
  soundTracks,
} from './clips';
import { isLive, type Stream, timeOf } from './streams';

const lines = (...parts: (string | string[])[]) => `${parts.flat().join('\n')}\n`;

function choice(type: string, group: string, name: string, language: string, file: string) {
  return `#EXT-X-MEDIA:TYPE=${type},GROUP-ID="${group}",NAME="${name}",LANGUAGE="${language}",AUTOSELECT=YES,URI="${file}.m3u8"`;
}

/** The playlist that names the others: one for each track. */
export function hlsTracks(stream: Stream): string {
  const sounds = languageNames.map((name) =>
    choice('AUDIO', 'sound', languages[name].name, name, name),
  );
  const texts = languageNames.map((name) =>
    choice('SUBTITLES', 'texts', languages[name].name, languages[name].locale, `subtitles-${name}`),
  );
  if (stream.isSoundAlone) {
    const { codec, bandwidth } = soundTracks.en;
    const variant = `#EXT-X-STREAM-INF:BANDWIDTH=${bandwidth},CODECS="${codec}",AUDIO="sound"`;
    return lines('#EXTM3U', '#EXT-X-VERSION:7', sounds, variant, 'en.m3u8');
  }
  const groups = isLive(stream) ? 'AUDIO="sound",SUBTITLES="texts"' : 'AUDIO="sound"';
  const pictures = Object.entries(pictureTracks).flatMap(([name, track]) => [
    [
      `#EXT-X-STREAM-INF:BANDWIDTH=${track.bandwidth + soundTracks.en.bandwidth}`,
      `CODECS="${track.codec},${soundTracks.en.codec}"`,
      `RESOLUTION=${track.width}x${track.height}`,
      `FRAME-RATE=${FRAMES_A_SECOND}`,
      groups,
    ].join(','),
    `${name}.m3u8`,
  ]);
  return lines(
    '#EXTM3U',
    '#EXT-X-VERSION:7',
    '#EXT-X-INDEPENDENT-SEGMENTS',
    sounds,
    isLive(stream) ? texts : [],
    pictures,
  );
}

/**
 * Segments that an update of a live playlist repeats: ten minutes, since a player in the background
 * asks rarely. It knows those before them.
 */
const RECENT = 150;

/** The playlist of one track. A player that has it may ask for an update with the latest part only. */
export function hlsSegments(track: string, stream: Stream, isUpdate = false): string {
  const { first, end, isOver } = stream;
  const skipped = isUpdate && !isOver ? Math.max(end - first - RECENT, 0) : 0;
  const isText = track.startsWith('subtitles');
  const segments = Array.from({ length: end - first - skipped }, (_, index) => {
    const file = `${first + skipped + index}.${isText ? 'vtt' : 'm4s'}`;
    return `#EXTINF:${SEGMENT},\n${track}/${file}`;
  });
  return lines(
    '#EXTM3U',
    '#EXT-X-VERSION:9',
    `#EXT-X-TARGETDURATION:${SEGMENT}`,
    `#EXT-X-MEDIA-SEQUENCE:${first}`,
    isLive(stream)
      ? `#EXT-X-SERVER-CONTROL:CAN-SKIP-UNTIL=${RECENT * SEGMENT}`
      : '#EXT-X-PLAYLIST-TYPE:VOD',
    skipped > 0 ? [`#EXT-X-SKIP:SKIPPED-SEGMENTS=${skipped}`] : [],
    isLive(stream) ? [`#EXT-X-PROGRAM-DATE-TIME:${timeOf(stream, first + skipped)}`] : [],
    isText ? [] : [`#EXT-X-MAP:URI="${track}/init.mp4"`],
    segments,
    isOver ? ['#EXT-X-ENDLIST'] : [],
  );
}
