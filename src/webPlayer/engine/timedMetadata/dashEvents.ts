import type { MessageData } from './messageData';
import { isScte35EventStream, SchemeIdUris } from './schemes';
import type { TimedMetadataEventPlugin } from './TimedMetadataEventPlugin';

interface Notification {
  /** The URI of the event's scheme. */
  type: string;
  event?: {
    id: number | null;
    calculatedPresentationTime: number;
    duration?: number;
    eventStream: { schemeIdUri: string };
    messageData: MessageData;
  };
}

/** The methods of dash.js with which listeners are added and removed. */
interface DashNotifier {
  on: (
    type: string,
    listener: (notification: Notification) => void,
    scope?: object,
    options?: { mode: string },
  ) => void;
  off: (type: string, listener: (notification: Notification) => void) => void;
}

/**
 * Makes dash.js send an event as soon as it is loaded, because advertisement breaks must be known
 * before they begin.
 */
const sendOnLoad = { mode: 'eventModeOnReceive' };

/**
 * Number of seconds by which an event may be early. When a period ends, dash.js sends the remaining
 * events of the period even if they aren't due yet.
 */
const TOLERANCE_SECONDS = 1;

export function listenToDash(engine: DashNotifier, plugin: TimedMetadataEventPlugin) {
  const handleDashEmsg = ({ type, event }: Notification) => {
    // Ignore events that are more than a second early: when dash.js releases a stream, it also sends
    // events that aren't due yet.
    const latest = plugin.player.getCurrentTime() + TOLERANCE_SECONDS;
    if (!event || event.calculatedPresentationTime > latest) return;
    plugin.handleEmsg(type, event.messageData, event.calculatedPresentationTime);
  };
  const handleDashEventStream = ({ type, event }: Notification) => {
    if (!event) return;
    const { id, messageData, calculatedPresentationTime, duration } = event;
    plugin.handleEventStream(id, type, messageData, calculatedPresentationTime, duration);
  };
  const schemes = Object.values(SchemeIdUris);
  for (const scheme of schemes) {
    if (isScte35EventStream(scheme))
      engine.on(scheme, handleDashEventStream, undefined, sendOnLoad);
    else engine.on(scheme, handleDashEmsg);
  }
  return () => {
    for (const scheme of schemes) {
      engine.off(scheme, handleDashEventStream);
      engine.off(scheme, handleDashEmsg);
    }
  };
}
