import {
  FRAMES_A_SECOND,
  type Language,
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

/** Each part has a clock of its own, and the segments go on with that of the whole. */
const template = (part: number, rest: string) =>
  `<SegmentTemplate duration="${SEGMENT}" startNumber="${part}" presentationTimeOffset="${part * SEGMENT}" media="$RepresentationID$/$Number$.${rest}/>`;
const media = (part: number) => template(part, 'm4s" initialization="$RepresentationID$/init.mp4"');

type PictureName = keyof typeof pictureTracks;
const pictureNames = Object.keys(pictureTracks) as PictureName[];

function pictureSet(id: PictureName, names: PictureName[], stream: Stream, part: number): string {
  const others = pictureNames.filter((name) => !names.includes(name));
  const joined =
    others.length > 0
      ? `
      <SupplementalProperty schemeIdUri="urn:mpeg:dash:adaptation-set-switching:2016" value="${others}"/>`
      : '';
  const pictures = names.map((name) => {
    const { codec, width, height, bandwidth } = pictureTracks[name];
    return `
      <Representation id="${name}" mimeType="video/mp4" codecs="${codec}" bandwidth="${bandwidth}" width="${width}" height="${height}" frameRate="${FRAMES_A_SECOND}"/>`;
  });
  return `
    <AdaptationSet id="${id}" contentType="video" segmentAlignment="true" startWithSAP="1">${protection(stream, id, pictureNames)}${joined}
      ${media(part)}${pictures.join('')}
    </AdaptationSet>`;
}

/** Players expect one key in a set, so qualities with keys of their own are sets to switch between. */
function pictureSets(stream: Stream, part: number): string {
  if (stream.isSoundAlone) return '';
  if (!stream.keyOf) return pictureSet('720', pictureNames, stream, part);
  return pictureNames.map((name) => pictureSet(name, [name], stream, part)).join('');
}

const soundSet = (name: Language, stream: Stream, part: number) => {
  const { codec, bandwidth, timescale } = soundTracks[name];
  return `
    <AdaptationSet contentType="audio" lang="${name}" segmentAlignment="true" startWithSAP="1">${protection(stream, name, [name])}
      <Label>${languages[name].name}</Label>
      ${media(part)}
      <Representation id="${name}" mimeType="audio/mp4" codecs="${codec}" bandwidth="${bandwidth}" audioSamplingRate="${timescale}"/>
    </AdaptationSet>`;
};

const textSet = (name: Language, { hasTtml }: Stream) => `
    <AdaptationSet contentType="text" lang="${languages[name].locale}">
      <Role schemeIdUri="urn:mpeg:dash:role:2011" value="subtitle"/>
      <Label>${languages[name].name}</Label>
      ${hasTtml ? media(0) : template(0, 'vtt"')}
      <Representation id="subtitles-${name}" ${hasTtml ? 'mimeType="application/mp4" codecs="stpp"' : 'mimeType="text/vtt"'} bandwidth="500"/>
    </AdaptationSet>`;

export function dashManifest(stream: Stream, time: number): string {
  const now = new Date(time).toISOString();
  const texts = isLive(stream) ? languageNames.map((name) => textSet(name, stream)) : [];
  const periods = stream.parts.map((part) => {
    const sounds = languageNames.map((name) => soundSet(name, stream, part));
    return `
  <Period id="${part}" start="${duration(part)}">${[pictureSets(stream, part), ...sounds, ...texts].join('')}
  </Period>`;
  });
  return `<?xml version="1.0" encoding="UTF-8"?>
<MPD xmlns="urn:mpeg:dash:schema:mpd:2011" xmlns:cenc="urn:mpeg:cenc:2013" profiles="urn:mpeg:dash:profile:isoff-live:2011" minBufferTime="${duration(1)}" ${timing(stream, now)}>${periods.join('')}
  <UTCTiming schemeIdUri="urn:mpeg:dash:utc:direct:2014" value="${now}"/>
</MPD>
`;
}
