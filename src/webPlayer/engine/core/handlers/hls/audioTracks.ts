import { Events, type MediaPlaylist } from 'hls.js';
import { BehaviorSubject, EMPTY } from 'rxjs';
import { isEqual } from '../../../../../foundation/values';
import type { Localisation } from '../../services/Localisation';
import { TrackListController } from '../../tracks/TrackListController';
import type { PlayerAudioTrack } from '../../types';
import type { LimitedHls } from './LimitedHls';

/** The languages of a stream, of which the engine loads one. */
export function audioTracksOf(hls: LimitedHls, localisation: Localisation) {
  const tracks = new BehaviorSubject<MediaPlaylist[] | undefined>(undefined);
  hls.on(Events.AUDIO_TRACKS_UPDATED, (_, { audioTracks }) => tracks.next(audioTracks));
  return new TrackListController<MediaPlaylist, PlayerAudioTrack>({
    activateTrack: ({ id }) => {
      hls.audioTrack = id;
    },
    currentTrackChangedEventCreator: () => hls.told(Events.AUDIO_TRACK_SWITCHING),
    isParsedTrackEqual: isEqual,
    isTrackActive: ({ id }) => id === hls.audioTrack,
    parseTrack: ({ id, name, lang = '' }) => ({
      id,
      label: localisation.formatLanguageLabel('audio', lang, name),
      lang: localisation.formatLanguageCode('audio', lang),
    }),
    trackListSource: tracks,
    tracksChangedEventCreator: () => EMPTY,
  });
}
