import { TextTrackKinds, TextTrackModes } from '../core/constants';
import { extractNativeId3Frame, getCueType, type MetadataCue } from './cues';
import { type DateRangeCue, handleNativeDateRange } from './dateRanges';
import type { Id3Value } from './id3';
import type { TimedMetadataEventPlugin } from './TimedMetadataEventPlugin';
import type { TimedMetadataFrame } from './types';

/** In milliseconds. A track does not tell that it got more cues. */
const NATIVE_TEXT_TRACK_CHECK_INTERVAL = 1000;

/** The part of the HLS engine that is listened to. */
export interface HlsNotifier {
  on: (type: string, listener: () => void) => void;
  off: (type: string, listener: () => void) => void;
}
const PLAYLIST_READ = 'hlsLevelUpdated';

const isMetadata = (track: TextTrack | null): track is TextTrack =>
  track?.kind === TextTrackKinds.METADATA;

const listOf = (cues: TextTrackCueList | null) => Array.from(cues ?? []) as MetadataCue[];

const hasId3 = (cue: MetadataCue): cue is MetadataCue<Id3Value> =>
  ['ID3', 'EMSG'].includes(getCueType(cue) ?? '');
const isDateRange = (cue: MetadataCue): cue is DateRangeCue => getCueType(cue) === 'DATE_RANGE';

/** Reads what the browser, or an engine in its place, puts into tracks that nobody sees. */
export function watchMetadataTracks(
  textTracks: TextTrackList,
  plugin: TimedMetadataEventPlugin,
  hls?: HlsNotifier,
) {
  const timers: ReturnType<typeof setInterval>[] = [];

  const readActive = (track: TextTrack) => {
    const cues = listOf(track.activeCues);
    for (const cue of cues) plugin.raw.next({ data: cue });
    plugin.attempt('cues', cues, () =>
      plugin.frames.next({ data: cues.filter(hasId3).map(extractNativeId3Frame) }),
    );
  };

  const readDateRanges = (track: TextTrack) => {
    const data: TimedMetadataFrame[] = [];
    for (const cue of listOf(track.cues).filter(isDateRange)) {
      plugin.attempt('daterange', cue, () =>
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

  // The engine has written its cues by then. Chromium forgets the first of them a little later, when
  // it has read the empty file that such a track begins with.
  const readAtOnce = () => Array.from(textTracks).filter(isMetadata).forEach(readDateRanges);

  textTracks.addEventListener('addtrack', handleAddTrack);
  hls?.on(PLAYLIST_READ, readAtOnce);
  return () => {
    hls?.off(PLAYLIST_READ, readAtOnce);
    textTracks.removeEventListener('addtrack', handleAddTrack);
    for (const timer of timers) clearInterval(timer);
  };
}
