import {
  FRAMES_A_SECOND,
  languageNames,
  languages,
  pictureTracks,
  SEGMENT,
  soundTracks,
} from './clips';
import { isLive, type Stream, timeOf } from './streams';

const duration = (segments: number) => `PT${segments * SEGMENT}S`;

function timing(stream: Stream, now: string): string {
  const { first, end, isOver } = stream;
  // The recording keeps the clock of what was on air.
  const clock = isLive(stream) ? ` availabilityStartTime="${timeOf(stream, 0)}"` : '';
  if (isOver) return `type="static" mediaPresentationDuration="${duration(end)}"${clock}`;
  return [
    `type="dynamic"${clock}`,
    `publishTime="${now}"`,
    `timeShiftBufferDepth="${duration(end - first)}"`,
    `suggestedPresentationDelay="${duration(3)}"`,
    `minimumUpdatePeriod="${duration(2)}"`,
  ].join(' ');
}

const template = (rest: string) =>
  `<SegmentTemplate duration="${SEGMENT}" startNumber="0" media="$RepresentationID$/$Number$.${rest}/>`;
const media = template('m4s" initialization="$RepresentationID$/init.mp4"');

export function dashManifest(stream: Stream, time: number): string {
  const now = new Date(time).toISOString();
  const pictures = Object.entries(pictureTracks).map(
    ([name, { codec, width, height, bandwidth }]) => `
      <Representation id="${name}" codecs="${codec}" bandwidth="${bandwidth}" width="${width}" height="${height}" frameRate="${FRAMES_A_SECOND}"/>`,
  );
  const sounds = languageNames.map((name) => {
    const { codec, bandwidth, timescale } = soundTracks[name];
    return `
    <AdaptationSet contentType="audio" mimeType="audio/mp4" lang="${name}" segmentAlignment="true" startWithSAP="1">
      <Label>${languages[name].name}</Label>
      ${media}
      <Representation id="${name}" codecs="${codec}" bandwidth="${bandwidth}" audioSamplingRate="${timescale}"/>
    </AdaptationSet>`;
  });
  const texts = languageNames.map(
    (name) => `
    <AdaptationSet contentType="text" mimeType="text/vtt" lang="${languages[name].locale}">
      <Role schemeIdUri="urn:mpeg:dash:role:2011" value="subtitle"/>
      <Label>${languages[name].name}</Label>
      ${template('vtt"')}
      <Representation id="subtitles-${name}" bandwidth="500"/>
    </AdaptationSet>`,
  );
  return `<?xml version="1.0" encoding="UTF-8"?>
<MPD xmlns="urn:mpeg:dash:schema:mpd:2011" profiles="urn:mpeg:dash:profile:isoff-live:2011" minBufferTime="${duration(1)}" ${timing(stream, now)}>
  <Period id="0" start="PT0S">
    <AdaptationSet contentType="video" mimeType="video/mp4" segmentAlignment="true" startWithSAP="1">
      ${media}${pictures.join('')}
    </AdaptationSet>${sounds.join('')}${isLive(stream) ? texts.join('') : ''}
  </Period>
  <UTCTiming schemeIdUri="urn:mpeg:dash:utc:direct:2014" value="${now}"/>
</MPD>
`;
}
