import { TextTrackKinds, TextTrackModes } from '../core/constants';
import { extractNativeId3Frame, getCueType, type MetadataCue } from './cues';
import { type DateRangeCue, handleNativeDateRange } from './dateRanges';
import type { Id3Value } from './id3';
import type { TimedMetadataEventPlugin } from './TimedMetadataEventPlugin';
import type { TimedMetadataFrame } from './types';

/**
 * Time between two checks for new cues, in milliseconds. Text tracks send no event when a cue is added.
 */
const NATIVE_TEXT_TRACK_CHECK_INTERVAL = 1000;

/** The methods of hls.js with which listeners are added and removed. */
export interface HlsNotifier {
  on: (type: string, listener: () => void) => void;
  off: (type: string, listener: () => void) => void;
}
const PLAYLIST_LOADED = 'hlsLevelUpdated';

const isMetadata = (track: TextTrack | null): track is TextTrack =>
  track?.kind === TextTrackKinds.METADATA;

const toArray = (cues: TextTrackCueList | null) => Array.from(cues ?? []) as MetadataCue[];

const hasId3 = (cue: MetadataCue): cue is MetadataCue<Id3Value> =>
  ['ID3', 'EMSG'].includes(getCueType(cue) ?? '');
const isDateRange = (cue: MetadataCue): cue is DateRangeCue => getCueType(cue) === 'DATE_RANGE';

/**
 * Reads the metadata that the browser or hls.js adds to hidden text tracks. Returns a function that
 * stops reading.
 */
export function watchMetadataTracks(
  textTracks: TextTrackList,
  plugin: TimedMetadataEventPlugin,
  hls?: HlsNotifier,
) {
  const timers: ReturnType<typeof setInterval>[] = [];

  const readActive = (track: TextTrack) => {
    const cues = toArray(track.activeCues);
    for (const cue of cues) plugin.raw.next({ data: cue });
    plugin.tryToRead('cues', cues, () =>
      plugin.frames.next({ data: cues.filter(hasId3).map(extractNativeId3Frame) }),
    );
  };

  const readDateRanges = (track: TextTrack) => {
    const data: TimedMetadataFrame[] = [];
    for (const cue of toArray(track.cues).filter(isDateRange)) {
      plugin.tryToRead('daterange', cue, () =>
        handleNativeDateRange(cue, data, plugin.player.getStartDate()),
      );
    }
    plugin.frames.next({ data });
  };

  const handleAddTrack = ({ track }: TrackEvent) => {
    if (!isMetadata(track)) return;
    track.mode = TextTrackModes.HIDDEN;
    track.addEventListener('cuechange', () => readActive(track));
    if (!hls) return;
    readDateRanges(track);
    timers.push(setInterval(() => readDateRanges(track), NATIVE_TEXT_TRACK_CHECK_INTERVAL));
  };

  // Read the cues as soon as hls.js has added them, because Chromium removes the first cues a moment
  // later.
  const readAllDateRanges = () => Array.from(textTracks).filter(isMetadata).forEach(readDateRanges);

  textTracks.addEventListener('addtrack', handleAddTrack);
  hls?.on(PLAYLIST_LOADED, readAllDateRanges);
  return () => {
    hls?.off(PLAYLIST_LOADED, readAllDateRanges);
    textTracks.removeEventListener('addtrack', handleAddTrack);
    for (const timer of timers) clearInterval(timer);
  };
}
