import type { CuePoint } from './breaks';

/** The parts of the Google IMA SDK that the player uses. */
export interface GoogleIma {
  AdDisplayContainer: new (container: HTMLElement, video: HTMLElement) => AdDisplayContainer;
  AdsLoader: new (container: AdDisplayContainer) => AdsLoader;
  AdsRequest: new () => { adTagUrl?: string };
  AdErrorEvent: Types<'AD_ERROR'>;
  AdEvent: Types<
    'CONTENT_PAUSE_REQUESTED' | 'CONTENT_RESUME_REQUESTED' | 'SKIPPABLE_STATE_CHANGED' | 'STARTED'
  >;
  AdsManagerLoadedEvent: Types<'ADS_MANAGER_LOADED'>;
  ViewMode: Record<'NORMAL', string>;
  dai?: {
    api: {
      StreamEvent: Types<
        'LOADED' | 'CUEPOINTS_CHANGED' | 'AD_BREAK_STARTED' | 'AD_BREAK_ENDED' | 'AD_PROGRESS'
      >;
    };
  };
}

interface Types<Name extends string> {
  Type: Record<Name, string>;
}

interface Emitter<Event> {
  addEventListener: (type: string, listener: (event: Event) => void) => void;
}

export interface AdDisplayContainer {
  initialize: () => void;
  destroy: () => void;
}

export interface AdsLoader extends Emitter<{ getAdsManager: (video: HTMLElement) => AdsManager }> {
  requestAds: (request: { adTagUrl?: string }) => void;
  contentComplete: () => void;
  destroy: () => void;
}

export interface Ad {
  getDuration: () => number;
  getAdPodInfo: () => {
    getAdPosition: () => number;
    getTotalAds: () => number;
    /** Returns the start of the break in seconds. Negative for a break after the film. */
    getTimeOffset: () => number;
  };
}

export interface AdsManager extends Emitter<{ getAd: () => Ad | null }> {
  init: (width: number, height: number, viewMode: string) => void;
  start: () => void;
  pause: () => void;
  resume: () => void;
  resize: (width: number, height: number, viewMode: string) => void;
  getCuePoints: () => number[];
  getRemainingTime: () => number;
  getAdSkippableState: () => boolean;
  destroy: () => void;
}

interface AdProgress {
  adPosition: number;
  totalAds: number;
  currentTime: number;
  duration: number;
}

export interface StreamEvent {
  getStreamData: () => {
    streamId?: string;
    cuepoints?: CuePoint[];
    adProgressData?: AdProgress;
  };
}

export type StreamManager = Emitter<StreamEvent>;

/** Returns the Google IMA SDK, or undefined if the page hasn't loaded it. */
export const getGoogleIma = () => (globalThis as { google?: { ima?: GoogleIma } }).google?.ima;

/**
 * Creates an element for advertisements on top of the video. Clicks pass through it while no
 * advertisement plays.
 */
export function createAdContainer(rootElement: HTMLElement): HTMLElement {
  const element = document.createElement('div');
  const place = { position: 'absolute', top: '0', left: '0', width: '100%', height: '100%' };
  Object.assign(element.style, place, { pointerEvents: 'none' });
  rootElement.append(element);
  return element;
}
