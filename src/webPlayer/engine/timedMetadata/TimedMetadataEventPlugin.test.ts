import { expect, onTestFinished, test, vi } from 'vitest';
import { EventEmitter } from '../../../foundation/EventEmitter';
import type { PlayerEvents } from '../core/events';
import type { HandlerBase } from '../core/handlers/HandlerBase';
import { HLS_HANDLER_ID } from '../core/handlers/hls/identity';
import type { Player } from '../core/Player';
import { DASH_HANDLER_ID } from '../dash/identity';
import { SHAKA_HANDLER_ID } from '../shaka/identity';
import { TimedMetadataEventPlugin } from './TimedMetadataEventPlugin';

const noon = new Date('2026-05-01T12:00:00Z');

class FakePlayer extends EventEmitter<PlayerEvents> {
  time = 0;
  handler?: HandlerBase;
  warn = vi.fn();
  getHandler = () => this.handler;
  getCurrentTime = () => this.time;
  getStartDate = (): Date | undefined => noon;
  getSourceUrl = () => 'https://tv.test/main.m3u8';
  getSeekableRange = () => ({ start: 0, end: 100 });
  getServices = () => ({ log: { createLogger: () => ({ debug: vi.fn(), warn: this.warn }) } });

  play(id: string, { engine, textTracks }: { engine?: unknown; textTracks?: EventTarget }) {
    this.emit('HANDLER_DESTROYING');
    const element = textTracks && { textTracks };
    this.handler = {
      getId: () => id,
      getEngine: () => engine,
      getElement: () => element,
    } as unknown as HandlerBase;
    this.emit('HANDLER_ELEMENT_CREATED', { handler: this.handler });
  }
  moveTo(time: number) {
    this.time = time;
    this.emit('TIME_UPDATE');
  }
}

function open(options = {}) {
  const player = new FakePlayer();
  const plugin = new TimedMetadataEventPlugin(player as unknown as Player, options);
  onTestFinished(() => plugin.destroy());
  const sentMetadata: unknown[] = [];
  plugin.on('TIMED_METADATA', ({ data }) =>
    sentMetadata.push(data.map(({ id, startTime }) => [id, startTime])),
  );
  return { player, plugin, sentMetadata };
}

const breakScheme = 'urn:scte:scte35:2014:xml+bin';
const adScheme = 'urn:google:dai:2018';

test('with dash.js, breaks are reported when they are loaded, and other events at their time', () => {
  const { player, sentMetadata } = open();
  const listeners = new Map<string, { listener: (event: unknown) => void; mode?: string }>();
  const engine = {
    on: (type: string, listener: () => void, _: unknown, options?: { mode: string }) =>
      listeners.set(type, { listener, mode: options?.mode }),
    off: (type: string, listener: () => void) =>
      listeners.get(type)?.listener === listener && listeners.delete(type),
  };
  player.play(DASH_HANDLER_ID, { engine });
  const sendEvent = (type: string, event: object) => listeners.get(type)?.listener({ type, event });
  expect(listeners.get(breakScheme)?.mode).toBe('eventModeOnReceive');
  expect(listeners.get(adScheme)?.mode).toBeUndefined();

  const first = { id: 7, calculatedPresentationTime: 12.3456, messageData: new Uint8Array([1]) };
  sendEvent(breakScheme, first);
  sendEvent(breakScheme, { ...first, messageData: new Uint8Array([2]) });
  player.moveTo(20);
  sendEvent(adScheme, { calculatedPresentationTime: 20, messageData: 'google_1' });
  // Send an event long before its time, as dash.js does when it releases a stream: the plugin must
  // ignore it.
  sendEvent(adScheme, { calculatedPresentationTime: 50, messageData: 'google_2' });
  sendEvent(breakScheme, first);
  expect(sentMetadata).toEqual([[['7', 12.345]], [['TXXX', 20]], [['7', 12.345]]]);

  player.emit('HANDLER_DESTROYING');
  expect(listeners.size).toBe(0);
});

test('with Shaka Player, events are delayed until their time, except for breaks', () => {
  const { player, sentMetadata } = open();
  const engine = new EventTarget();
  player.play(SHAKA_HANDLER_ID, { engine });
  const sendEvent = (schemeIdUri: string, startTime: number, eventNode: object) => {
    const detail = { id: 'b', schemeIdUri, startTime, endTime: startTime + 10, eventNode };
    engine.dispatchEvent(new CustomEvent('timelineregionadded', { detail }));
  };
  const ad = (time: number) =>
    sendEvent(adScheme, time, { attributes: { messageData: 'ad' }, children: [] });
  ad(8);
  ad(30);
  ad(50);
  const binary = { tagName: 'scte35:Binary', children: ['/DA='] };
  sendEvent(breakScheme, 40, {
    children: ['\n', { tagName: 'scte35:Signal', children: [binary] }],
  });
  sendEvent(breakScheme, 41, { children: [] });
  expect(player.warn).toHaveBeenCalledOnce();
  expect(sentMetadata).toEqual([[['b', 40]]]);

  player.moveTo(7.9);
  expect(sentMetadata).toHaveLength(1);
  player.moveTo(8.2);
  // Seek beyond the event at second 30, which must then be skipped.
  player.emit('SEEKING', { seekingTo: 49 });
  player.moveTo(49.1);
  player.moveTo(50.1);
  expect(sentMetadata.slice(1)).toEqual([[['TXXX', 8]], [['TXXX', 50]]]);
});

test('the date ranges of all tracks are sent once, and tracks of earlier videos are not read', () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const { player, sentMetadata } = open();
  const textTracks = new EventTarget();
  const engine = { on: vi.fn(), off: vi.fn() };
  player.play(HLS_HANDLER_ID, { engine, textTracks });
  const cue = {
    id: 'break',
    type: 'com.apple.quicktime.HLS',
    startTime: 5,
    endTime: Number.MAX_VALUE,
    value: { key: 'X-TEXT', data: 'Buy' },
  };
  const readCues = vi.fn();
  const tracks = ['metadata', 'metadata', 'subtitles'].map((kind) =>
    Object.assign(new EventTarget(), { kind, mode: 'disabled', cues: [] as unknown[] }),
  );
  for (const track of tracks) {
    const { cues } = track;
    Object.defineProperty(track, 'cues', { get: () => readCues() ?? cues });
    textTracks.dispatchEvent(Object.assign(new Event('addtrack'), { track }));
    cues.push(cue);
  }
  expect(tracks.map(({ mode }) => mode)).toEqual(['hidden', 'hidden', 'disabled']);
  expect(sentMetadata).toEqual([]);
  vi.advanceTimersByTime(5000);
  expect(sentMetadata).toEqual([[['break', noon.getTime() / 1000 + 5]]]);

  player.play(HLS_HANDLER_ID, { engine, textTracks: new EventTarget() });
  readCues.mockClear();
  vi.advanceTimersByTime(5000);
  expect(readCues).not.toHaveBeenCalled();
});

test('active cues with ID3 data become frames, and all cues can be sent unprocessed', () => {
  const { player, plugin, sentMetadata } = open({ emitRawTimedMetadataEvent: true });
  const raw: unknown[] = [];
  plugin.on('RAW_TIMED_METADATA', ({ data }) => raw.push(data));
  const textTracks = new EventTarget();
  player.play('native', { textTracks });
  const activeCues = [
    { type: 'com.apple.quicktime.HLS', startTime: 9, value: { key: 'X-TEXT', data: 'Buy' } },
    { type: 'org.id3', startTime: 9, value: { key: 'TIT2', data: 'Goal' } },
  ];
  const track = Object.assign(new EventTarget(), { kind: 'metadata', activeCues });
  textTracks.dispatchEvent(Object.assign(new Event('addtrack'), { track }));
  track.dispatchEvent(new Event('cuechange'));
  expect(sentMetadata).toEqual([[['TIT2', 9]]]);
  expect(raw).toEqual(activeCues);
});

test('in browsers that play HLS themselves, the date ranges are read from the playlist', async () => {
  const lines = ['#EXTM3U', '#EXT-X-DATERANGE:ID="none"'];
  lines.push(`#EXT-X-DATERANGE:ID="break",START-DATE="${noon.toISOString()}"`, '#EXT-X-ENDLIST');
  vi.stubGlobal('fetch', async () => new Response(lines.join('\n')));
  onTestFinished(() => void vi.unstubAllGlobals());
  const { player, sentMetadata } = open({ loadAndParseHlsMetadata: true });
  player.play('native', { textTracks: new EventTarget() });
  player.emit('LOAD_START');
  await vi.waitFor(() => expect(sentMetadata).toEqual([[['break', noon.getTime() / 1000]]]));
  expect(player.warn).toHaveBeenCalledOnce();
});
