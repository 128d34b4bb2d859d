import { distinctUntilChanged, filter, Subject } from 'rxjs';
import { noop } from '../../../foundation/values';
import { addConfig, plugin } from '../core/config';
import { EventEmitter } from '../core/EventEmitter';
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

const defaultOptions = {
  /** Whether everything is sent as it comes, too. */
  emitRawTimedMetadataEvent: false,
  /** For browsers that play HLS by themselves and keep its date ranges to themselves. */
  loadAndParseHlsMetadata: false,
};
type Options = typeof defaultOptions;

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

/** Whoever repeats a message may pack its bytes anew, so they make no difference. */
const withoutBytes = (_: string, value: unknown) =>
  value instanceof ArrayBuffer || ArrayBuffer.isView(value) ? {} : value;
const textOf = ({ data }: TimedMetadataBatch) => JSON.stringify(data, withoutBytes);

/** Tells what a stream says about its moments, in one way for all engines. */
export class TimedMetadataEventPlugin extends EventEmitter<Events> {
  private readonly options: Options;
  private readonly logger: Logger;
  /** Takes everything as it comes. */
  readonly raw = this.createRawTimedMetadataEventSource();
  readonly frames = this.createTimedMetadataEventSource();
  private readonly scheduler: TimedMetadataEventScheduler;
  private readonly subscription;
  private leaveHandler: () => void = noop;

  constructor(
    readonly player: Player,
    options: Partial<Options> = {},
  ) {
    super();
    this.options = { ...defaultOptions, ...options };
    this.logger = player.getServices().log.createLogger('TimedMetadataEventPlugin');
    this.scheduler = new TimedMetadataEventScheduler(player, this.frames);
    this.subscription = player.createSubscriptionContext();
    this.subscription.on(EventTypes.DESTROYING, () => this.destroy());
    this.subscription.on(EventTypes.HANDLER_ELEMENT_CREATED, () => this.onHandlerElementCreated());
    this.subscription.on(EventTypes.HANDLER_DESTROYING, () => {
      this.leaveHandler();
      this.leaveHandler = noop;
    });
    this.logger.debug('TimedMetadataEventPlugin starts with:', this.options);
  }

  getId = () => TIMED_METADATA_EVENT_PLUGIN_ID;

  destroy() {
    this.leaveHandler();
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
        distinctUntilChanged((one, other) => textOf(one) === textOf(other)),
      )
      .subscribe((batch) => this.emit(TimedMetadataEvents.TIMED_METADATA, batch));
    return source;
  }

  private onHandlerElementCreated() {
    this.leaveHandler = this.listenTo(this.player.getHandler());
  }

  /** Gives the function that leaves the handler again. */
  private listenTo(handler: HandlerBase) {
    if (isDashHandler(handler)) return listenToDash(handler.getEngine(), this);
    if (isShakaHandler(handler)) return listenToShaka(handler.getEngine(), this);
    const { textTracks } = (handler.getElement() as HTMLMediaElement | undefined) ?? {};
    if (!textTracks) return noop;
    if (isHlsHandler(handler)) {
      return watchMetadataTracks(textTracks, this, handler.getEngine() as HlsNotifier);
    }
    if (!isNativeHandler(handler)) return noop;
    const leaveTracks = watchMetadataTracks(textTracks, this);
    if (!this.options.loadAndParseHlsMetadata) return leaveTracks;
    const leavePlaylist = watchPlaylist(this);
    return () => {
      leaveTracks();
      leavePlaylist();
    };
  }

  handleEmsg(schemeIdUri: string, messageData: MessageData, startTime: number) {
    this.raw.next({ data: { schemeIdUri, messageData, startTime } });
    this.attempt('emsg', schemeIdUri, () => {
      const data = extractId3FramesBySchemeId(messageData, startTime, schemeIdUri);
      // That engine tells of everything as soon as it reads it.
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

  /** Streams have broken data now and then: it is left out, and all else goes on. */
  attempt(kind: string, item: unknown, read: () => void) {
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
