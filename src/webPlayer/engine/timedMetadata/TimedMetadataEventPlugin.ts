import { distinctUntilChanged, filter, Subject } from 'rxjs';
import { EventEmitter } from '../../../foundation/EventEmitter';
import { noop } from '../../../foundation/values';
import { addConfig, plugin } from '../core/config';
import { EventTypes } from '../core/events';
import type { HandlerBase } from '../core/handlers/HandlerBase';
import { isHlsHandler } from '../core/handlers/hls/identity';
import { isNativeHandler } from '../core/handlers/native/NativeHandler';
import type { Player } from '../core/Player';
import type { Logger } from '../core/services/Log';
import { isDashHandler } from '../dash/identity';
import { isShakaHandler } from '../shaka/identity';
import type { MetadataCue } from './cues';
import { listenToDash } from './dashEvents';
import { extractId3FramesBySchemeId } from './id3';
import { type MessageData, toBytes } from './messageData';
import { type HlsNotifier, watchMetadataTracks } from './metadataTracks';
import { watchPlaylist } from './playlistDateRanges';
import { listenToShaka } from './shakaEvents';
import { TimedMetadataEventScheduler } from './TimedMetadataEventScheduler';
import {
  startingAt,
  type TimedMetadataBatch,
  TimedMetadataEvents,
  type TimedMetadataFrame,
  TimedMetadataTypes,
} from './types';

export const TIMED_METADATA_EVENT_PLUGIN_ID = 'timedMetadataEvent';

const DEFAULT_OPTIONS = {
  /** Whether the plugin also emits the metadata in the engine's own format. */
  emitRawTimedMetadataEvent: false,
  /**
   * Whether the plugin loads HLS playlists itself, for browsers that play HLS but don't provide the
   * date ranges.
   */
  loadAndParseHlsMetadata: false,
};
type Options = typeof DEFAULT_OPTIONS;

interface EventMessage {
  schemeIdUri: string;
  messageData: MessageData;
  startTime: number;
}
interface RawTimedMetadata {
  data: MetadataCue | EventMessage;
}

interface Events {
  TIMED_METADATA: TimedMetadataBatch;
  RAW_TIMED_METADATA: RawTimedMetadata;
}

/**
 * Leaves out binary data when two messages are compared, because a repeated message may have different
 * bytes.
 */
const withoutBytes = (_: string, value: unknown) =>
  value instanceof ArrayBuffer || ArrayBuffer.isView(value) ? {} : value;
const serialize = ({ data }: TimedMetadataBatch) => JSON.stringify(data, withoutBytes);

/**
 * Emits the metadata that a stream contains for certain times, such as the beginning of an
 * advertisement break. The events have the same format for all engines.
 */
export class TimedMetadataEventPlugin extends EventEmitter<Events> {
  private readonly options: Options;
  private readonly logger: Logger;
  /**
   * Metadata in the engines' own formats. Emitted as `RAW_TIMED_METADATA` if
   * `emitRawTimedMetadataEvent` is set, and ignored otherwise.
   */
  readonly raw = this.createRawTimedMetadataEventSource();
  readonly frames = this.createTimedMetadataEventSource();
  private readonly scheduler: TimedMetadataEventScheduler;
  private readonly subscription;
  private removeHandlerListeners: () => void = noop;

  constructor(
    readonly player: Player,
    options: Partial<Options> = {},
  ) {
    super();
    this.options = { ...DEFAULT_OPTIONS, ...options };
    this.logger = player.getServices().log.createLogger('TimedMetadataEventPlugin');
    this.scheduler = new TimedMetadataEventScheduler(player, this.frames);
    this.subscription = player.createSubscriptionContext();
    this.subscription.on(EventTypes.DESTROYING, () => this.destroy());
    this.subscription.on(EventTypes.HANDLER_ELEMENT_CREATED, () => this.onHandlerElementCreated());
    this.subscription.on(EventTypes.HANDLER_DESTROYING, () => {
      this.removeHandlerListeners();
      this.removeHandlerListeners = noop;
    });
    this.logger.debug('TimedMetadataEventPlugin starts with:', this.options);
  }

  getId = () => TIMED_METADATA_EVENT_PLUGIN_ID;

  destroy() {
    this.removeHandlerListeners();
    this.scheduler.destroy();
    this.subscription.unsubscribe();
  }

  private createRawTimedMetadataEventSource() {
    const source = new Subject<RawTimedMetadata>();
    source
      .pipe(filter(() => this.options.emitRawTimedMetadataEvent))
      .subscribe((item) => this.emit(TimedMetadataEvents.RAW_TIMED_METADATA, item));
    return source;
  }

  private createTimedMetadataEventSource() {
    const source = new Subject<TimedMetadataBatch>();
    source
      .pipe(
        filter(({ data }) => data.length > 0),
        distinctUntilChanged((a, b) => serialize(a) === serialize(b)),
      )
      .subscribe((batch) => this.emit(TimedMetadataEvents.TIMED_METADATA, batch));
    return source;
  }

  private onHandlerElementCreated() {
    this.removeHandlerListeners = this.listenTo(this.player.getHandler());
  }

  /**
   * Listens for metadata in the stream that a handler plays. Returns a function that removes the
   * listeners.
   */
  private listenTo(handler: HandlerBase) {
    if (isDashHandler(handler)) return listenToDash(handler.getEngine(), this);
    if (isShakaHandler(handler)) return listenToShaka(handler.getEngine(), this);
    const { textTracks } = (handler.getElement() as HTMLMediaElement | undefined) ?? {};
    if (!textTracks) return noop;
    if (isHlsHandler(handler)) {
      return watchMetadataTracks(textTracks, this, handler.getEngine() as HlsNotifier);
    }
    if (!isNativeHandler(handler)) return noop;
    const stopTracks = watchMetadataTracks(textTracks, this);
    if (!this.options.loadAndParseHlsMetadata) return stopTracks;
    const stopPlaylist = watchPlaylist(this);
    return () => {
      stopTracks();
      stopPlaylist();
    };
  }

  handleEmsg(schemeIdUri: string, messageData: MessageData, startTime: number) {
    this.raw.next({ data: { schemeIdUri, messageData, startTime } });
    this.tryToRead('emsg', schemeIdUri, () => {
      const data = extractId3FramesBySchemeId(messageData, startTime, schemeIdUri);
      // Delay the metadata until its time, because Shaka Player sends it as soon as it is loaded.
      if (isShakaHandler(this.player.getHandler())) {
        this.scheduler.addTimedMetadataFrames(startTime, data);
      } else this.frames.next({ data });
    });
  }

  handleEventStream(
    id: string | number | null,
    schemeIdUri: string,
    messageData: MessageData,
    startTime: number,
    duration?: number,
  ) {
    const frame: TimedMetadataFrame = {
      frameType: TimedMetadataTypes.IN_PLAYLIST,
      id: String(id),
      ...startingAt(startTime),
      duration,
      messageData: toBytes(messageData),
      schemeIdUri,
      customAttributes: {},
    };
    this.frames.next({ data: [frame] });
  }

  /**
   * Calls `read`. If it throws, logs the error, so that invalid metadata is skipped and all other
   * metadata is still emitted.
   */
  tryToRead(kind: string, item: unknown, read: () => void) {
    try {
      read();
    } catch (error) {
      this.logger.warn(`${kind}: failed to parse`, item, 'error', error);
    }
  }
}

export const isTimedMetadataEventPlugin = (plugin: object): plugin is TimedMetadataEventPlugin =>
  'getId' in plugin &&
  plugin.getId instanceof Function &&
  plugin.getId() === TIMED_METADATA_EVENT_PLUGIN_ID;

export const addTimedMetadataEventPlugin = (name: string, config?: Partial<Options>) =>
  addConfig({ plugins: [plugin({ name, Plugin: TimedMetadataEventPlugin, config })] });
