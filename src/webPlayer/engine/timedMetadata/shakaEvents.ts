import { base64DecodeUint8Array } from '../../../foundation/bytes';
import type { Engine } from '../shaka/engine';
import { ShakaEvents } from '../shaka/ShakaEvents';
import { SchemeIdUris } from './schemes';
import type { TimedMetadataEventPlugin } from './TimedMetadataEventPlugin';
import { startingAt } from './types';

/** An element of the manifest, as the engine keeps it. */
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
  /** Of a message within the stream. */
  messageData?: Uint8Array | null;
  eventDuration?: number;
  timescale?: number;
  /** Of an event in the manifest. */
  eventNode?: Node | null;
}

const told = [ShakaEvents.EMSG, ShakaEvents.TIMELINE_REGION_ADDED];

/** The tags may have a prefix for their name space. */
function childOf(node: Node, name: string): Node {
  const isNamed = (child: Node | string): child is Node =>
    typeof child !== 'string' && child.tagName.replace(/.*:/, '') === name;
  const child = node.children.find(isNamed);
  if (!child) throw new Error(`The event has no ${name}`);
  return child;
}

function handleMessage(detail: Detail, plugin: TimedMetadataEventPlugin) {
  const { id, schemeIdUri, startTime, messageData, eventDuration = 0, timescale = 1 } = detail;
  if (!messageData) return;
  plugin.handleEventStream(id, schemeIdUri, messageData, startTime, eventDuration / timescale);
}

const byScheme: Record<string, (detail: Detail, plugin: TimedMetadataEventPlugin) => void> = {
  [SchemeIdUris.SCTE35_BIN]: handleMessage,
  [SchemeIdUris.SCTE35_XML]: handleMessage,
  [SchemeIdUris.SCTE35_XML_BIN]({ id, schemeIdUri, startTime, endTime, eventNode }, plugin) {
    if (!eventNode) return;
    const binary = childOf(childOf(eventNode, 'Signal'), 'Binary').children.join('').trim();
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
    plugin.attempt(event.type, detail, () => byScheme[detail.schemeIdUri]?.(detail, plugin));
  };
  for (const type of told) engine.addEventListener(type, handleShakaMetadataEvent);
  return () => {
    for (const type of told) engine.removeEventListener(type, handleShakaMetadataEvent);
  };
}
