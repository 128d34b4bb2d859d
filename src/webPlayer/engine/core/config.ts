import type { RequestLimiter } from '../../../platform/player/requestLimiter';
import type { KeyShortcut } from './browser/shortcuts';
import type {
  AutoCastPolicy,
  AutoplayOptions,
  BandwidthUsage,
  CanPlaySource,
  LogLevel,
} from './constants';
import type { DebugInput, MetricFactory } from './debug/types';
import type { HandlerBase } from './handlers/HandlerBase';
import type { DeepPartial } from './merge';
import type { Player } from './Player';
import type { PlayerAudioTrack, PlayerTextTrack, ResolvedSource } from './types';

export interface HandlerClass {
  new (player: Player, config: never): HandlerBase;
  canPlayType: (contentType: string) => CanPlaySource;
}

/** Configuration of a handler whose class is already loaded. */
export interface EagerHandlerDefinition {
  Handler: HandlerClass;
  config?: unknown;
}

/** Configuration of a handler whose class is loaded when a source first needs it. */
interface LazyHandlerDefinition {
  id: string;
  canPlayType: (contentType: string) => CanPlaySource;
  /**
   * Whether this definition's `canPlayType` alone decides if the handler plays a source. By default,
   * `canPlayType` of the loaded class also has to accept the source.
   */
  isCanPlayTypeConclusive?: boolean;
  loadHandler: () => Promise<HandlerClass>;
  config?: unknown;
}

export type HandlerDefinition = EagerHandlerDefinition | LazyHandlerDefinition;

/**
 * Constructor of a plugin. Plugins have no method to dispose them: they clean up when the player emits
 * `DESTROYING`.
 */
type PluginClass = new (player: Player, config?: never) => object;

export interface PluginDefinition {
  name: string;
  Plugin: PluginClass;
  config?: unknown;
}

export interface SourceResolver {
  resolutionType: string;
  resolveSource: (
    id: string,
    customData: never,
    context: { player: Player },
  ) => Promise<ResolvedSource>;
}

interface KeySystemRequirements {
  distinctiveIdentifierRequired?: boolean;
  persistentStateRequired?: boolean;
}

interface ForTrackKinds<Value> {
  audio: Value;
  text: Value;
}

export interface PlayerConfig {
  /** Whether automatic quality is limited to the size of the video element. */
  capLevelToPlayerSize: boolean;
  cast: { autoCastPolicy: AutoCastPolicy; castingClassName: string; enabled: boolean };
  bandwidthUsage: { defaultValue: BandwidthUsage; dataSaverMaxBandwidth: number };
  debug: {
    bufferSize: number;
    enabled: boolean;
    inputs: DebugInput[];
    localStorageKey: string;
    metrics: MetricFactory[];
    shortcut: KeyShortcut;
    updateInterval: number;
  };
  defaultAutoplay: AutoplayOptions;
  defaultBandwidthEstimate: number;
  defaultContentType: string;
  /** Preferred audio tracks, by priority. The first one that the stream has is selected. */
  defaultInitialAudioTrack: Partial<PlayerAudioTrack>[];
  defaultInitialTextTrack: Partial<PlayerTextTrack>[];
  defaultTargetDuration: number;
  drm: { widevine?: KeySystemRequirements; playReady?: KeySystemRequirements };
  dvrMinDuration: number;
  enableContentTypeDetection: {
    fromExtension: boolean;
    fromGetRequest: boolean;
    fromHeadRequest: boolean;
  };
  enableMediaSessions: boolean;
  enableWebVttStylesWithHtmlTextTracks: boolean;
  /**
   * Element that fills the screen in fullscreen mode, or its id. By default, the player's root element.
   */
  fullscreenElement?: HTMLElement | string;
  handlers: HandlerDefinition[];
  htmlTextTrackContainer: HTMLElement | string;
  /**
   * Whether the stream's server can't be reached. If so, the player waits for missing segments and
   * reports no error.
   */
  isConnectionLost: () => Promise<boolean>;
  /**
   * Whether the page reloads a video that has failed. If so, the player doesn't count as paused after a
   * failure, unless the viewer has paused it.
   */
  isReloadedAfterFailure: boolean;
  liveToleranceSeconds: number;
  localization: {
    displayLanguage: ForTrackKinds<string>;
    ignoreCountryCodes: ForTrackKinds<boolean>;
    ignoreCountryCodesForLabels: ForTrackKinds<boolean>;
    mapLanguageCodes: ForTrackKinds<boolean>;
    mapLanguageLabels: ForTrackKinds<boolean>;
    overrideLabels: ForTrackKinds<boolean>;
    overrideLabelsWithLanguageCode: ForTrackKinds<boolean>;
  };
  logging: {
    console: Pick<Console, 'debug' | 'info' | 'warn' | 'error'>;
    logLevel: LogLevel;
    writeToConsole: boolean;
  };
  middlewares: unknown[];
  mountPluginsToWindow: boolean;
  mountToWindow: boolean;
  plugins: PluginDefinition[];
  requestLimiter: RequestLimiter;
  sourceExpiryThreshold: number;
  sourceResolvers: SourceResolver[];
  useHtmlTextTracks: boolean;
}

/**
 * Partial configuration of a player. Each plugin and engine contributes one, and the player merges
 * them.
 */
export type PlayerConfigFragment = DeepPartial<PlayerConfig>;

export const addConfig = (fragment: PlayerConfigFragment) => fragment;
export const handler = <Definition extends HandlerDefinition>(definition: Definition) => definition;
export const plugin = (definition: PluginDefinition) => definition;
