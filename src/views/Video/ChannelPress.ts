import { $tokens } from '../../foundation/tokens';
import type { Id } from '../../lib/store/content/model';
import { getStore } from '../../lib/store/core/holder';
import { getActiveSceneId } from '../../navigation/navigator';
import { appState } from '../../platform/appState';
import { createListeners } from '../../platform/listeners';
import { onBackKey, onRemoteEvent } from '../../platform/remote';

const changes = createListeners<void>();
let pending: ChannelPress | undefined;

function setPending(press?: ChannelPress) {
  pending = press;
  changes.notify();
}

/** A press on a channel that is still looked up. Any key but select cancels it. */
export class ChannelPress {
  private readonly session = $tokens.session;
  private readonly scene = getActiveSceneId();
  private readonly releases = [
    onRemoteEvent(({ eventType, eventKeyAction }) => {
      if (eventType !== 'select' && eventKeyAction === 0) this.end();
    }),
    onBackKey(() => {
      const { isAwaited } = this;
      this.end();
      return isAwaited;
    }),
  ];

  constructor(private readonly id: Id) {
    pending?.end();
    setPending(this);
  }

  /** Whether the viewer still waits: with the client in front, on the same screen and in the same session. */
  get isAwaited() {
    const isHere = this.session === $tokens.session && this.scene === getActiveSceneId();
    return pending === this && isHere && appState() !== 'background';
  }

  end() {
    for (const release of this.releases) release();
    if (pending === this) setPending();
  }

  /** Whether the viewer waits for a channel, or for this one. */
  static isPending = (id?: Id) =>
    Boolean(pending?.isAwaited && (id === undefined || id === pending.id));

  /** Calls the listener when the viewer may no longer wait, or has begun to. */
  static subscribe(listener: () => void) {
    // The store is notified of each navigation and each change of the session.
    const ends = [changes.add(listener), getStore()?.subscribe(listener)];
    return () => {
      for (const end of ends) end?.();
    };
  }
}
