import { BehaviorSubject, merge, type Observable, type Subscription } from 'rxjs';
import type { AudioTrackChange } from '../events';
import { observeChanges } from '../observeChanges';
import type { PlayerAudioTrack } from '../types';

interface Hooks<Raw> {
  activateTrack: (raw: Raw) => void;
  isTrackActive: (raw: Raw) => boolean;
  parseTrack: (raw: Raw) => PlayerAudioTrack;
  /** Emits the engine's audio tracks each time they change. */
  lists: Observable<Raw[]>;
  /** Emits when the engine has switched to another audio track. */
  switched: Observable<unknown>;
}

/** Converts the audio tracks of an engine to the player's format, and switches between them. */
export class AudioTrackController<Raw> {
  readonly onAudioTrackChange: Observable<AudioTrackChange>;
  private readonly list = new BehaviorSubject<Raw[]>([]);
  protected readonly subscription: Subscription;

  constructor(private readonly hooks: Hooks<Raw>) {
    this.subscription = hooks.lists.subscribe((list) => this.list.next(list));
    this.onAudioTrackChange = observeChanges(merge(this.list, hooks.switched), () => ({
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

/** An `AudioTrackController` for any streaming engine. Each engine has its own type of audio tracks. */
export type AudioTracks = Pick<AudioTrackController<unknown>, keyof AudioTrackController<unknown>>;
