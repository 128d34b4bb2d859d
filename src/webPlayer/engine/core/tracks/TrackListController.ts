import { type BehaviorSubject, merge, type Observable } from 'rxjs';
import { changesOf } from '../changesOf';

interface TrackHooks<Raw, Track> {
  activateTrack: (raw: Raw) => void;
  /** Tells each time another track plays. */
  currentTrackChangedEventCreator: () => Observable<unknown>;
  isParsedTrackEqual: (one: Track, other: Track) => boolean;
  isTrackActive: (raw: Raw) => boolean;
  parseTrack: (raw: Raw) => Track;
  trackListSource: BehaviorSubject<Raw[] | undefined>;
  /** Tells when the tracks change in a way that their list does not show. */
  tracksChangedEventCreator: () => Observable<unknown>;
}

interface TrackChange<Track> {
  tracks: Track[];
  currentTrack?: Track;
}

/** Shows the tracks of an engine, each of which has its own kind of record, as tracks of the player. */
export class TrackListController<Raw, Track> {
  readonly onChange: Observable<TrackChange<Track>>;

  constructor(private readonly hooks: TrackHooks<Raw, Track>) {
    const moments = merge(
      hooks.trackListSource,
      hooks.tracksChangedEventCreator(),
      hooks.currentTrackChangedEventCreator(),
    );
    this.onChange = changesOf(moments, () => ({
      tracks: this.getTracks(),
      currentTrack: this.getCurrentTrack(),
    }));
  }

  getTracks = (): Track[] => this.rawTracks().map(this.hooks.parseTrack);

  getCurrentTrack = (): Track | undefined => {
    const active = this.rawTracks().find(this.hooks.isTrackActive);
    return active && this.hooks.parseTrack(active);
  };

  setCurrentTrack = (track: Track) => {
    const { activateTrack, isParsedTrackEqual, parseTrack } = this.hooks;
    const chosen = this.rawTracks().find((raw) => isParsedTrackEqual(parseTrack(raw), track));
    if (chosen) activateTrack(chosen);
  };

  private rawTracks = () => this.hooks.trackListSource.value ?? [];
}
