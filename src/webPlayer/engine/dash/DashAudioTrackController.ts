import type { MediaInfo } from 'dashjs';
import { BehaviorSubject, EMPTY, filter, map, type Observable } from 'rxjs';
import type { AudioTrackChange } from '../core/events';
import type { Localisation } from '../core/services/Localisation';
import { TrackListController } from '../core/tracks/TrackListController';
import type { PlayerAudioTrack } from '../core/types';
import type { DashEngine } from './dashEngine';

/** The sound tracks of a stream as tracks of the player. */
export class DashAudioTrackController {
  readonly onAudioTrackChange: Observable<AudioTrackChange>;
  private readonly tracks = new BehaviorSubject<MediaInfo[] | undefined>(undefined);
  private readonly list: TrackListController<MediaInfo, PlayerAudioTrack>;
  private readonly subscription;

  constructor(
    dash: DashEngine,
    private readonly localisation: Localisation,
  ) {
    this.list = new TrackListController({
      activateTrack: (track) => dash.setCurrentTrack(track),
      currentTrackChangedEventCreator: () =>
        dash
          .when('currentTrackChanged')
          .pipe(filter(({ newMediaInfo }) => newMediaInfo.type === 'audio')),
      isParsedTrackEqual: (one, other) => one.id === other.id,
      isTrackActive: ({ index }) => dash.getCurrentTrack('audio')?.index === index,
      parseTrack: this.parseAudioTrack,
      trackListSource: this.tracks,
      tracksChangedEventCreator: () => EMPTY,
    });
    this.onAudioTrackChange = this.list.onChange.pipe(
      map(({ tracks, currentTrack }) => ({ audioTracks: tracks, currentAudioTrack: currentTrack })),
    );
    this.subscription = dash
      .when('streamInitialized')
      .subscribe(() => this.tracks.next(dash.getTracks('audio')));
  }

  getAudioTracks = () => this.list.getTracks();
  getCurrentAudioTrack = () => this.list.getCurrentTrack();
  setCurrentAudioTrack = (track: PlayerAudioTrack) => this.list.setCurrentTrack(track);

  destroy() {
    this.subscription.unsubscribe();
    this.tracks.complete();
  }

  private parseAudioTrack = ({ index, labels, lang }: MediaInfo): PlayerAudioTrack => {
    if (index === null) throw new Error('AudioTracks must have index properties.');
    const language = lang ?? '';
    return {
      id: index,
      label: this.localisation.formatLanguageLabel('audio', language, labels[0]?.text),
      lang: this.localisation.formatLanguageCode('audio', language),
    };
  };
}
