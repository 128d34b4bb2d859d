import { $tokens } from '../foundation/tokens';
import type { Id } from '../lib/store/content/model';
import { getStore } from '../lib/store/core/holder';
import { getActiveSceneId } from '../navigation/navigator';
import { appState } from '../platform/appState';
import { createListeners } from '../platform/listeners';
import { absorbBackKey, onBackKey, onRemoteEvent } from '../platform/remote';

const changes = createListeners<void>();
let pending: PendingPress | undefined;

function setPending(press?: PendingPress) {
  pending = press;
  changes.notify();
}

/**
 * A press on a channel's card or on the tab for live events, while the necessary data or code is being
 * loaded. If the viewer presses any key except select, the press is cancelled and nothing opens.
 */
export class PendingPress {
  private readonly session = $tokens.session;
  private readonly scene = getActiveSceneId();
  private readonly unsubscribers = [
    onRemoteEvent(({ eventType, eventKeyAction }) => {
      if (eventType !== 'select' && eventKeyAction === 0) this.dispose();
    }),
    onBackKey(() => {
      const { isAwaited } = this;
      this.dispose();
      if (isAwaited) absorbBackKey();
      return isAwaited;
    }),
  ];

  constructor(private readonly id: Id) {
    pending?.dispose();
    setPending(this);
  }

  /**
   * Whether the viewer is still waiting. False, for example, after another screen was opened.
   */
  get isAwaited() {
    const isHere = this.session === $tokens.session && this.scene === getActiveSceneId();
    return pending === this && isHere && appState() !== 'background';
  }

  dispose() {
    for (const unsubscribe of this.unsubscribers) unsubscribe();
    if (pending === this) setPending();
  }

  /**
   * Whether the viewer is still waiting after a press. With an id, checks only the press with this id.
   */
  static isPending = (id?: Id) =>
    Boolean(pending?.isAwaited && (id === undefined || id === pending.id));

  /**
   * Calls the listener whenever the result of `isPending` may have changed. Returns a function that
   * unsubscribes the listener.
   */
  static subscribe(listener: () => void) {
    // Also notify the listener when the Redux store changes: `isPending` becomes false when another
    // screen is opened, for example.
    const unsubscribers = [changes.add(listener), getStore()?.subscribe(listener)];
    return () => {
      for (const unsubscribe of unsubscribers) unsubscribe?.();
    };
  }
}
