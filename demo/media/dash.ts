import { box, u32 } from './boxes';
import {
  FRAMES_A_SECOND,
  languageNames,
  languages,
  pictureTracks,
  SEGMENT,
  soundTracks,
  type TrackName,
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

/** The systems that may ask for the keys, by the names that manifests have for them. */
const keySystems = {
  widevine: 'edef8ba9-79d6-4ace-a3c8-27dcd51d21ed',
  playReady: '9a04f079-9840-4286-ab92-e65be0885f95',
};

const uuid = (id: Buffer) =>
  id.toString('hex').replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-');

/** Names the key of a track, and all those that a player shall ask for together with it. */
function protection({ keyOf }: Stream, track: TrackName, together: TrackName[]): string {
  if (!keyOf) return '';
  const ids = together.map((one) => keyOf(one).id);
  const systems = Object.values(keySystems).map((system) => {
    const systemId = Buffer.from(system.replaceAll('-', ''), 'hex');
    const version = u32(0x1000000);
    const pssh = box('pssh', version, systemId, u32(ids.length), ...ids, u32(0));
    return `
      <ContentProtection schemeIdUri="urn:uuid:${system}"><cenc:pssh>${pssh.toString('base64')}</cenc:pssh></ContentProtection>`;
  });
  return `
      <ContentProtection schemeIdUri="urn:mpeg:dash:mp4protection:2011" value="cenc" cenc:default_KID="${uuid(keyOf(track).id)}"/>${systems.join('')}`;
}

const pictureNames = Object.keys(pictureTracks) as (keyof typeof pictureTracks)[];

function pictureSet(names: typeof pictureNames, stream: Stream): string {
  const [first = '720'] = names;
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
    <AdaptationSet id="${first}" contentType="video" mimeType="video/mp4" segmentAlignment="true" startWithSAP="1">${protection(stream, first, pictureNames)}${joined}
      ${media}${pictures.join('')}
    </AdaptationSet>`;
}

/** Players expect one key in a set, so qualities with keys of their own are sets to switch between. */
function pictureSets(stream: Stream): string {
  if (stream.isSoundAlone) return '';
  const sets = stream.keyOf ? pictureNames.map((name) => [name]) : [pictureNames];
  return sets.map((names) => pictureSet(names, stream)).join('');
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
