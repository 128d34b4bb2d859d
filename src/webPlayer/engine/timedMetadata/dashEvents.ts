import type { MessageData } from './messageData';
import { isScte35EventStream, SchemeIdUris } from './schemes';
import type { TimedMetadataEventPlugin } from './TimedMetadataEventPlugin';

interface Notification {
  /** The scheme of the event. */
  type: string;
  event?: {
    id: number | null;
    calculatedPresentationTime: number;
    duration?: number;
    eventStream: { schemeIdUri: string };
    messageData: MessageData;
  };
}

/** The part of the engine that is listened to. */
interface DashNotifier {
  on: (
    type: string,
    listener: (notification: Notification) => void,
    scope?: object,
    options?: { mode: string },
  ) => void;
  off: (type: string, listener: (notification: Notification) => void) => void;
}

/** Breaks have to be known before they begin: the engine tells of them as soon as it reads them. */
const early = { mode: 'eventModeOnReceive' };

/** In seconds. What begins just before the end of a part is told with that end. */
const TOLERANCE = 1;

export function listenToDash(engine: DashNotifier, plugin: TimedMetadataEventPlugin) {
  const handleDashEmsg = ({ type, event }: Notification) => {
    // When the engine lets go of a stream, it tells of all that would have come.
    const now = plugin.player.getCurrentTime() + TOLERANCE;
    if (!event || event.calculatedPresentationTime > now) return;
    plugin.handleEmsg(type, event.messageData, event.calculatedPresentationTime);
  };
  const handleDashEventStream = ({ type, event }: Notification) => {
    if (!event) return;
    const { id, messageData, calculatedPresentationTime, duration } = event;
    plugin.handleEventStream(id, type, messageData, calculatedPresentationTime, duration);
  };
  const schemes = Object.values(SchemeIdUris);
  for (const scheme of schemes) {
    if (isScte35EventStream(scheme)) engine.on(scheme, handleDashEventStream, undefined, early);
    else engine.on(scheme, handleDashEmsg);
  }
  return () => {
    for (const scheme of schemes) {
      engine.off(scheme, handleDashEventStream);
      engine.off(scheme, handleDashEmsg);
    }
  };
}
