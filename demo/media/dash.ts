import {
  FRAMES_A_SECOND,
  languageNames,
  languages,
  pictureTracks,
  SEGMENT,
  soundTracks,
} from './clips';
import { protection } from './protection';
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

type PictureName = keyof typeof pictureTracks;
const pictureNames = Object.keys(pictureTracks) as PictureName[];

function pictureSet(id: PictureName, names: PictureName[], stream: Stream): string {
  const others = pictureNames.filter((name) => !names.includes(name));
  const joined =
    others.length > 0
      ? `
      <SupplementalProperty schemeIdUri="urn:mpeg:dash:adaptation-set-switching:2016" value="${others}"/>`
      : '';
  const pictures = names.map((name) => {
    const { codec, width, height, bandwidth } = pictureTracks[name];
    return `
      <Representation id="${name}" codecs="${codec}" bandwidth="${bandwidth}" width="${width}" height="${height}" frameRate="${FRAMES_A_SECOND}"/>`;
  });
  return `
    <AdaptationSet id="${id}" contentType="video" mimeType="video/mp4" segmentAlignment="true" startWithSAP="1">${protection(stream, id, pictureNames)}${joined}
      ${media}${pictures.join('')}
    </AdaptationSet>`;
}

/** Players expect one key in a set, so qualities with keys of their own are sets to switch between. */
function pictureSets(stream: Stream): string {
  if (stream.isSoundAlone) return '';
  if (!stream.keyOf) return pictureSet('720', pictureNames, stream);
  return pictureNames.map((name) => pictureSet(name, [name], stream)).join('');
}

export function dashManifest(stream: Stream, time: number): string {
  const now = new Date(time).toISOString();
  const sounds = languageNames.map((name) => {
    const { codec, bandwidth, timescale } = soundTracks[name];
    return `
    <AdaptationSet contentType="audio" mimeType="audio/mp4" lang="${name}" segmentAlignment="true" startWithSAP="1">${protection(stream, name, [name])}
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
<MPD xmlns="urn:mpeg:dash:schema:mpd:2011" xmlns:cenc="urn:mpeg:cenc:2013" profiles="urn:mpeg:dash:profile:isoff-live:2011" minBufferTime="${duration(1)}" ${timing(stream, now)}>
  <Period id="0" start="PT0S">${pictureSets(stream)}${sounds.join('')}${isLive(stream) ? texts.join('') : ''}
  </Period>
  <UTCTiming schemeIdUri="urn:mpeg:dash:utc:direct:2014" value="${now}"/>
</MPD>
`;
}
