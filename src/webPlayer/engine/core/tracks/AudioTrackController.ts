import { BehaviorSubject, merge, type Observable, type Subscription } from 'rxjs';
import { changesOf } from '../changesOf';
import type { AudioTrackChange } from '../events';
import type { PlayerAudioTrack } from '../types';

interface Hooks<Raw> {
  activateTrack: (raw: Raw) => void;
  isTrackActive: (raw: Raw) => boolean;
  parseTrack: (raw: Raw) => PlayerAudioTrack;
  /** Each list that the engine makes. */
  lists: Observable<Raw[]>;
  /** Tells each time another track of the list plays. */
  switched: Observable<unknown>;
}

/** Shows the sound tracks of an engine, each of which has its own kind of record, as tracks of the player. */
export class AudioTrackController<Raw> {
  readonly onAudioTrackChange: Observable<AudioTrackChange>;
  private readonly list = new BehaviorSubject<Raw[]>([]);
  protected readonly subscription: Subscription;

  constructor(private readonly hooks: Hooks<Raw>) {
    this.subscription = hooks.lists.subscribe((list) => this.list.next(list));
    this.onAudioTrackChange = changesOf(merge(this.list, hooks.switched), () => ({
      audioTracks: this.getAudioTracks(),
      currentAudioTrack: this.getCurrentAudioTrack(),
    }));
  }

  getAudioTracks(): PlayerAudioTrack[] {
    return this.list.value.map(this.hooks.parseTrack);
  }

  getCurrentAudioTrack(): PlayerAudioTrack | undefined {
    const active = this.list.value.find(this.hooks.isTrackActive);
    return active && this.hooks.parseTrack(active);
  }

  setCurrentAudioTrack({ id }: PlayerAudioTrack) {
    const { activateTrack, parseTrack } = this.hooks;
    const chosen = this.list.value.find((raw) => parseTrack(raw).id === id);
    if (chosen) activateTrack(chosen);
  }

  destroy() {
    this.subscription.unsubscribe();
    this.list.complete();
  }
}

/** Those of any engine. */
export type AudioTracks = Pick<AudioTrackController<unknown>, keyof AudioTrackController<unknown>>;
