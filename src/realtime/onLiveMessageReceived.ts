import { LiveEventActions, type LiveEventRecord } from '../lib/store/liveEvent/actions';
import { type MessageHandler, readMessage } from './messages';

/** Whether the event with this id is on the screen. */
export type LiveListener = (id: LiveEventRecord['id']) => boolean;

/** The picture of an event that begins needs a moment to arrive. */
const START_DELAY = 10_000;

/** The starts that wait, by event: each can be applied before its time. */
const waitingStarts = new Map<LiveEventRecord['id'], () => void>();

/** A live event has begun or ended. */
export const onLiveMessageReceived: MessageHandler<LiveListener> = (event, dispatch, listener) => {
  const content = readMessage<LiveEventRecord>(event);
  if (!content) return;
  const { id, live } = content;
  if (id === undefined || typeof live !== 'boolean') {
    console.error('>>>WebSocketManager->missing id or live');
    return;
  }
  // The listener is asked late: by then the viewer may have gone to another video.
  const tell = (action: typeof LiveEventActions.addEvent) =>
    dispatch(action({ content: { ...content, id }, shouldUpdateContent: listener?.(id) ?? false }));

  if (!live) {
    // Removed before it is added, the event would stay for good.
    waitingStarts.get(id)?.();
    setTimeout(() => tell(LiveEventActions.removeEvent), 0);
    return;
  }
  if (waitingStarts.has(id)) return;
  const start = () => {
    clearTimeout(timer);
    waitingStarts.delete(id);
    tell(LiveEventActions.addEvent);
  };
  const timer = setTimeout(start, START_DELAY);
  waitingStarts.set(id, start);
};
