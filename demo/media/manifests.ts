/*
 * Writes the playlists and manifests from which players learn which tracks a stream has and which
 * segments they can load. HLS needs a main playlist and one for each track, whereas DASH puts
 * everything into a single manifest. Both describe the same segments: numbers from `first` up to
 * but not including `end`, each `SEGMENT` seconds long, in a folder named after the track. Whether
 * `startedAt` is set and whether the stream is over decide if a player treats it as live.
 */
import { SECOND } from '../core/clock';
import { languages, pictureTracks, SEGMENT, soundTracks } from './clips';
import type { Stream } from './streams';

const FRAMES = 25;

/**
 * Like `Object.entries`, but each key keeps its literal type and is paired with the type of its
 * own value.
 */
const entriesOf = <T extends object>(record: T) =>
  Object.entries(record) as { [K in keyof T]: [K, T[K]] }[keyof T][];

/**
 * The time at which a segment starts. Without `startedAt`, it counts from the Unix epoch.
 */
const timeOf = ({ startedAt = 0 }: Stream, segment: number) =>
  new Date(startedAt + segment * SEGMENT * SECOND).toISOString();

/** The HLS playlist that names the others: one for each track. */
export function hlsTracks(): string {
  const sounds = entriesOf(soundTracks).map(([name, { language }], index) =>
    [
      '#EXT-X-MEDIA:TYPE=AUDIO',
      'GROUP-ID="sound"',
      `NAME="${languages[language].name}"`,
      `LANGUAGE="${language}"`,
      `DEFAULT=${index === 0 ? 'YES' : 'NO'}`,
      'AUTOSELECT=YES',
      'CHANNELS="1"',
      `URI="${name}.m3u8"`,
    ].join(','),
  );
  // The bandwidth and codecs of a variant must cover its sound too, so those of the English track
  // are added. The address of the playlist has to be on the line after the tag, which is why the
  // last item contains a line break.
  const pictures = entriesOf(pictureTracks).map(([name, { codec, width, height, bandwidth }]) =>
    [
      `#EXT-X-STREAM-INF:BANDWIDTH=${bandwidth + soundTracks.en.bandwidth}`,
      `CODECS="${codec},${soundTracks.en.codec}"`,
      `RESOLUTION=${width}x${height}`,
      `FRAME-RATE=${FRAMES}`,
      `AUDIO="sound"\n${name}.m3u8`,
    ].join(','),
  );
  return [
    '#EXTM3U',
    '#EXT-X-VERSION:7',
    '#EXT-X-INDEPENDENT-SEGMENTS',
    ...sounds,
    ...pictures,
    '',
  ].join('\n');
}

/** The HLS playlist of one track. */
export function hlsSegments(track: string, stream: Stream): string {
  const { first, end, isOver, startedAt } = stream;
  // With `first` = 10 and `end` = 13, this lists the segments 10, 11 and 12.
  const segments = Array.from(
    { length: end - first },
    (_, index) => `#EXTINF:${SEGMENT},\n${track}/${first + index}.m4s`,
  );
  // Lines that don't apply are `false` and get removed. The filter compares with `false` itself,
  // so the empty string at the end stays and gives the file its final line break.
  return [
    '#EXTM3U',
    '#EXT-X-VERSION:7',
    `#EXT-X-TARGETDURATION:${SEGMENT}`,
    `#EXT-X-MEDIA-SEQUENCE:${first}`,
    startedAt === undefined && '#EXT-X-PLAYLIST-TYPE:VOD',
    `#EXT-X-MAP:URI="${track}/init.mp4"`,
    startedAt !== undefined && `#EXT-X-PROGRAM-DATE-TIME:${timeOf(stream, first)}`,
    ...segments,
    isOver && '#EXT-X-ENDLIST',
    '',
  ]
    .filter((line) => line !== false)
    .join('\n');
}

/**
 * A duration in the ISO 8601 format that DASH requires, such as "PT20S" for 20 seconds.
 */
const duration = (seconds: number) => `PT${seconds}S`;

function dashTiming(stream: Stream, now: number): string {
  const { first, end, isOver } = stream;
  // A finished stream has a fixed duration, counted from segment 0 even if `first` is higher.
  if (isOver) {
    return `type="static" mediaPresentationDuration="${duration(end * SEGMENT)}"`;
  }
  // Players calculate the current segment number from the clock: the time since
  // `availabilityStartTime`, divided by the segment duration. That start must therefore belong to
  // segment 0, in line with `startNumber` in the template.
  return [
    'type="dynamic"',
    `availabilityStartTime="${timeOf(stream, 0)}"`,
    `publishTime="${new Date(now).toISOString()}"`,
    `timeShiftBufferDepth="${duration((end - first) * SEGMENT)}"`,
    `suggestedPresentationDelay="${duration(3 * SEGMENT)}"`,
    `minimumUpdatePeriod="${duration(2 * SEGMENT)}"`,
  ].join(' ');
}

export function dashManifest(stream: Stream, now: number): string {
  // The names between dollar signs are placeholders that the player fills in, not JavaScript
  // expressions.
  const template = `<SegmentTemplate duration="${SEGMENT}" startNumber="0" initialization="$RepresentationID$/init.mp4" media="$RepresentationID$/$Number$.m4s"/>`;
  const pictures = entriesOf(pictureTracks).map(
    ([name, { codec, width, height, bandwidth }]) =>
      `<Representation id="${name}" codecs="${codec}" bandwidth="${bandwidth}" width="${width}" height="${height}" frameRate="${FRAMES}"/>`,
  );
  const sounds = entriesOf(soundTracks).map(
    ([name, { codec, language, bandwidth, timescale }], index) => `
    <AdaptationSet contentType="audio" mimeType="audio/mp4" lang="${language}" segmentAlignment="true" startWithSAP="1">
      <Role schemeIdUri="urn:mpeg:dash:role:2011" value="${index === 0 ? 'main' : 'alternate'}"/>
      <Label>${languages[language].name}</Label>
      ${template}
      <Representation id="${name}" codecs="${codec}" bandwidth="${bandwidth}" audioSamplingRate="${timescale}"/>
    </AdaptationSet>`,
  );
  // `UTCTiming` tells the player the server's time, so that a wrong clock on the device doesn't
  // make it request segments too early or too late.
  return `<?xml version="1.0" encoding="UTF-8"?>
<MPD xmlns="urn:mpeg:dash:schema:mpd:2011" profiles="urn:mpeg:dash:profile:isoff-live:2011" minBufferTime="${duration(SEGMENT)}" ${dashTiming(stream, now)}>
  <Period id="0" start="PT0S">
    <AdaptationSet contentType="video" mimeType="video/mp4" segmentAlignment="true" startWithSAP="1">
      ${template}
      ${pictures.join('\n      ')}
    </AdaptationSet>${sounds.join('')}
  </Period>
  <UTCTiming schemeIdUri="urn:mpeg:dash:utc:direct:2014" value="${new Date(now).toISOString()}"/>
</MPD>
`;
}
