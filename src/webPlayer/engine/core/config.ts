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

/** A handler whose code is there already. */
export interface EagerHandlerDefinition {
  Handler: HandlerClass;
  config?: unknown;
}

/** A handler whose code is loaded once a source needs it. */
interface LazyHandlerDefinition {
  id: string;
  canPlayType: (contentType: string) => CanPlaySource;
  /** The class would say the same, so it is not asked again. */
  isCanPlayTypeConclusive?: boolean;
  loadHandler: () => Promise<HandlerClass>;
  config?: unknown;
}

export type HandlerDefinition = EagerHandlerDefinition | LazyHandlerDefinition;

/** Lives as long as the player, and ends by itself on `DESTROYING`. */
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
  /** Choose no better quality than the element can show. */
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
  /** The first of them that a stream has is chosen. */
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
  /** What fills the screen: the element, or its id. The player's own element unless given. */
  fullscreenElement?: HTMLElement | string;
  handlers: HandlerDefinition[];
  htmlTextTrackContainer: HTMLElement | string;
  /** Whether nobody answers at all: a video that has begun waits for as long as that lasts. */
  isConnectionLost: () => Promise<boolean>;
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
  sourceExpiryThreshold: number;
  sourceResolvers: SourceResolver[];
  useHtmlTextTracks: boolean;
}

/** A part of a configuration. Each package that adds itself to a player makes one. */
export type PlayerConfigFragment = DeepPartial<PlayerConfig>;

export const addConfig = (fragment: PlayerConfigFragment) => fragment;
export const handler = <Definition extends HandlerDefinition>(definition: Definition) => definition;
export const plugin = (definition: PluginDefinition) => definition;
