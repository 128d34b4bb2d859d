import { base64DecodeUint8Array } from '../../../foundation/bytes';
import type { Engine } from '../shaka/engine';
import { ShakaEvents } from '../shaka/ShakaEvents';
import { SchemeIdUris } from './schemes';
import type { TimedMetadataEventPlugin } from './TimedMetadataEventPlugin';
import { startingAt } from './types';

/** An XML element of the manifest, as Shaka Player provides it. */
interface Node {
  tagName: string;
  attributes: Record<string, string>;
  children: (Node | string)[];
}

interface Detail {
  id: string | number;
  schemeIdUri: string;
  startTime: number;
  endTime: number;
  /** The content of the event, if the event is part of a segment. */
  messageData?: Uint8Array | null;
  eventDuration?: number;
  timescale?: number;
  /** The XML element of the event, if the event is part of the manifest. */
  eventNode?: Node | null;
}

const eventTypes = [ShakaEvents.EMSG, ShakaEvents.TIMELINE_REGION_ADDED];

/** Returns the child element with this name. The tag may have a namespace prefix. */
function findChild(node: Node, name: string): Node {
  const hasName = (child: Node | string): child is Node =>
    typeof child !== 'string' && child.tagName.replace(/.*:/, '') === name;
  const child = node.children.find(hasName);
  if (!child) throw new Error(`The event has no ${name}`);
  return child;
}

function handleMessage(detail: Detail, plugin: TimedMetadataEventPlugin) {
  const { id, schemeIdUri, startTime, messageData, eventDuration = 0, timescale = 1 } = detail;
  if (!messageData) return;
  plugin.handleEventStream(id, schemeIdUri, messageData, startTime, eventDuration / timescale);
}

const handlers: Record<string, (detail: Detail, plugin: TimedMetadataEventPlugin) => void> = {
  [SchemeIdUris.SCTE35_BIN]: handleMessage,
  [SchemeIdUris.SCTE35_XML]: handleMessage,
  [SchemeIdUris.SCTE35_XML_BIN]({ id, schemeIdUri, startTime, endTime, eventNode }, plugin) {
    if (!eventNode) return;
    const binary = findChild(findChild(eventNode, 'Signal'), 'Binary').children.join('').trim();
    if (!binary) return;
    const start = startingAt(startTime).startTime;
    const bytes = base64DecodeUint8Array(binary);
    plugin.handleEventStream(id, schemeIdUri, bytes, start, endTime - startTime);
  },
  [SchemeIdUris.GOOGLE_DAI]({ schemeIdUri, startTime, eventNode }, plugin) {
    const message = eventNode?.attributes.messageData;
    if (message) plugin.handleEmsg(schemeIdUri, message, startTime);
  },
};

export function listenToShaka(engine: Engine, plugin: TimedMetadataEventPlugin) {
  const handleShakaMetadataEvent = (event: Event) => {
    const { detail } = event as CustomEvent<Detail>;
    plugin.tryToRead(event.type, detail, () => handlers[detail.schemeIdUri]?.(detail, plugin));
  };
  for (const type of eventTypes) engine.addEventListener(type, handleShakaMetadataEvent);
  return () => {
    for (const type of eventTypes) engine.removeEventListener(type, handleShakaMetadataEvent);
  };
}
