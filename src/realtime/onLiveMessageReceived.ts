import { LiveEventActions, type LiveEventRecord } from '../lib/store/liveEvent/actions';
import { type MessageHandler, readMessage } from './messages';

/** Returns whether the live event with this id is open in the player. */
export type LiveListener = (id: LiveEventRecord['id']) => boolean;

/**
 * Delay before a live event that has begun is added to the store, in milliseconds. The event's image
 * may not be available earlier.
 */
const START_DELAY_MS = 10_000;

/**
 * Live events that have begun but aren't in the store yet, by id. Each function adds its event to the
 * store immediately.
 */
const pendingStarts = new Map<LiveEventRecord['id'], () => void>();

/**
 * Called when a live event has begun or ended. Adds the event to the store after `START_DELAY_MS`, or
 * removes it at once.
 */
export const onLiveMessageReceived: MessageHandler<LiveListener> = (event, dispatch, listener) => {
  const content = readMessage<LiveEventRecord>(event);
  if (!content) return;
  const { id, live } = content;
  if (id === undefined || typeof live !== 'boolean') {
    console.error('>>>WebSocketManager->missing id or live');
    return;
  }
  // Call the listener only when the action is dispatched: the viewer may have opened another video
  // since the message arrived.
  const dispatchAction = (action: typeof LiveEventActions.addEvent) =>
    dispatch(action({ content: { ...content, id }, shouldUpdateContent: listener?.(id) ?? false }));

  if (!live) {
    // If the ended event still waits to be added, add it now, before it is removed. Otherwise, it would
    // be added after its removal and never disappear.
    pendingStarts.get(id)?.();
    setTimeout(() => dispatchAction(LiveEventActions.removeEvent), 0);
    return;
  }
  if (pendingStarts.has(id)) return;
  const addNow = () => {
    clearTimeout(timer);
    pendingStarts.delete(id);
    dispatchAction(LiveEventActions.addEvent);
  };
  const timer = setTimeout(addNow, START_DELAY_MS);
  pendingStarts.set(id, addNow);
};
