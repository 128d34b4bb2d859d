/*
 * Builds the XML manifest that a DASH player reads to find the segments of a stream.
 * `dashManifest` is the entry point: it makes a period for each entry of `partStarts` and fills it
 * with video, audio and, for live streams, subtitle sets. The helpers return strings that are
 * nested in each other. Positions are counted in segments throughout and become seconds when they
 * are written into an attribute.
 */
import {
  audioTracks,
  FRAMES_PER_SECOND,
  type Language,
  languageNames,
  languages,
  SEGMENT_SECONDS,
  videoTracks,
} from './clips';
import { describeProtection } from './protection';
import { isLive, type Stream, timeOf } from './streams';

/**
 * Converts a number of segments to an ISO 8601 duration: 150 segments of 4 seconds give `PT600S`.
 */
const formatDuration = (segments: number) => `PT${segments * SEGMENT_SECONDS}S`;

function timingAttributes(stream: Stream, now: string): string {
  const { first, end, hasEnded } = stream;
  // Include the start time for the recording of a live event as well, so that players still know when
  // it was broadcast.
  const availabilityStart = isLive(stream) ? ` availabilityStartTime="${timeOf(stream, 0)}"` : '';
  // An ended stream gets a fixed duration, so players stop asking for new manifests. It is
  // measured from segment 0, not from `first`.
  if (hasEnded)
    return `type="static" mediaPresentationDuration="${formatDuration(end)}"${availabilityStart}`;
  // Players can seek back over the segments from `first` up to `end`: 10 and 160 give `PT600S`.
  // They play 12 seconds behind the live edge and wait at least 8 seconds before they load the
  // manifest again.
  return [
    `type="dynamic"${availabilityStart}`,
    `publishTime="${now}"`,
    `timeShiftBufferDepth="${formatDuration(end - first)}"`,
    `suggestedPresentationDelay="${formatDuration(3)}"`,
    `minimumUpdatePeriod="${formatDuration(2)}"`,
  ].join(' ');
}

/**
 * Returns the element of a DASH manifest that contains the URLs of a period's segments. Numbers and
 * times don't restart in a new period, so the element says with which segment the period begins.
 */
const createSegmentTemplate = (periodStart: number, rest: string) =>
  `<SegmentTemplate duration="${SEGMENT_SECONDS}" startNumber="${periodStart}" presentationTimeOffset="${periodStart * SEGMENT_SECONDS}" media="$RepresentationID$/$Number$.${rest}/>`;
/**
 * The passed text continues inside the open quotes of the `media` attribute. It therefore has to
 * close them after the file extension before it can add another attribute.
 */
const createMp4Template = (periodStart: number) =>
  createSegmentTemplate(periodStart, 'm4s" initialization="$RepresentationID$/init.mp4"');

type VideoTrackName = keyof typeof videoTracks;
/**
 * Keys that look like whole numbers are listed in ascending order, so this is 216, 432, 720,
 * unlike the order in `videoTracks`.
 */
const videoTrackNames = Object.keys(videoTracks) as VideoTrackName[];

function createVideoSet(
  id: VideoTrackName,
  names: VideoTrackName[],
  stream: Stream,
  periodStart: number,
): string {
  // For a set with only 720, the others are written as `216,432`, which are the ids of the sets
  // that a player may switch to. A set with all qualities has no others and omits the property.
  const others = videoTrackNames.filter((name) => !names.includes(name));
  const switchableSets =
    others.length > 0
      ? `
      <SupplementalProperty schemeIdUri="urn:mpeg:dash:adaptation-set-switching:2016" value="${others}"/>`
      : '';
  const representations = names.map((name) => {
    const { codec, width, height, bandwidth } = videoTracks[name];
    return `
      <Representation id="${name}" mimeType="video/mp4" codecs="${codec}" bandwidth="${bandwidth}" width="${width}" height="${height}" frameRate="${FRAMES_PER_SECOND}"/>`;
  });
  return `
    <AdaptationSet id="${id}" contentType="video" segmentAlignment="true" startWithSAP="1">${describeProtection(stream, id, videoTrackNames)}${switchableSets}
      ${createMp4Template(periodStart)}${representations.join('')}
    </AdaptationSet>`;
}

/**
 * Returns one adaptation set with all video qualities. If each quality has its own key, returns a set
 * for each of them: players expect a single key in a set, but can switch between these sets.
 */
function createVideoSets(stream: Stream, periodStart: number): string {
  if (stream.isAudioOnly) return '';
  // The shared set needs one id, and takes that of the highest quality.
  if (!stream.keyOf) return createVideoSet('720', videoTrackNames, stream, periodStart);
  return videoTrackNames.map((name) => createVideoSet(name, [name], stream, periodStart)).join('');
}

const createAudioSet = (name: Language, stream: Stream, periodStart: number) => {
  // The time units of the audio tracks equal their samples per second, so `timescale` also serves
  // as the sampling rate.
  const { codec, bandwidth, timescale } = audioTracks[name];
  return `
    <AdaptationSet contentType="audio" lang="${name}" segmentAlignment="true" startWithSAP="1">${describeProtection(stream, name, [name])}
      <Label>${languages[name].name}</Label>
      ${createMp4Template(periodStart)}
      <Representation id="${name}" mimeType="audio/mp4" codecs="${codec}" bandwidth="${bandwidth}" audioSamplingRate="${timescale}"/>
    </AdaptationSet>`;
};

/**
 * `hasTtml` has to choose the template and the representation together: MP4 segments need an
 * initialisation segment, while plain WebVTT files have none.
 */
const createTextSet = (name: Language, { hasTtml }: Stream) => `
    <AdaptationSet contentType="text" lang="${languages[name].locale}">
      <Role schemeIdUri="urn:mpeg:dash:role:2011" value="subtitle"/>
      <Label>${languages[name].name}</Label>
      ${hasTtml ? createMp4Template(0) : createSegmentTemplate(0, 'vtt"')}
      <Representation id="subtitles-${name}" ${hasTtml ? 'mimeType="application/mp4" codecs="stpp"' : 'mimeType="text/vtt"'} bandwidth="500"/>
    </AdaptationSet>`;

export function dashManifest(stream: Stream, time: number): string {
  // The same instant goes into `publishTime` and `UTCTiming`, so the player's clock agrees with
  // the manifest.
  const now = new Date(time).toISOString();
  const textSets = isLive(stream) ? languageNames.map((name) => createTextSet(name, stream)) : [];
  // The id comes from the first segment, so a period keeps it when the manifest is loaded again. A
  // period that begins with segment 30 starts at `PT120S`.
  const periods = stream.partStarts.map((periodStart) => {
    const audioSets = languageNames.map((name) => createAudioSet(name, stream, periodStart));
    return `
  <Period id="${periodStart}" start="${formatDuration(periodStart)}">${[createVideoSets(stream, periodStart), ...audioSets, ...textSets].join('')}
  </Period>`;
  });
  return `<?xml version="1.0" encoding="UTF-8"?>
<MPD xmlns="urn:mpeg:dash:schema:mpd:2011" xmlns:cenc="urn:mpeg:cenc:2013" profiles="urn:mpeg:dash:profile:isoff-live:2011" minBufferTime="${formatDuration(1)}" ${timingAttributes(stream, now)}>${periods.join('')}
  <UTCTiming schemeIdUri="urn:mpeg:dash:utc:direct:2014" value="${now}"/>
</MPD>
`;
}
