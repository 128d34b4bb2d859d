import type { StackName } from '../../../navigation/routes';
import { creators, type WithCallback } from '../core/actions';
import { on, reducerOf } from '../core/reducers';

export const DeepLinkEvents = {
  /**
   * Emitted at start-up if there is no deep link or if it can't be opened. The client then opens its
   * normal first screen.
   */
  DEFAULT: 'defaultRoute',
} as const;
export type DeepLinkEvent = (typeof DeepLinkEvents)[keyof typeof DeepLinkEvents];

/** The first part of a deep link, which selects what is opened. */
export const DeepLinkRoutes = { VIDEO: 'video' } as const;

/** Whether a deep link starts its video, or displays the details first. */
export const DeepLinkActionParamOptions = { PLAY: 'play', DISPLAY: 'display' } as const;

/**
 * A deep link to a video. The callback receives false if the link may be opened again later, for
 * example after the viewer has chosen a profile. Otherwise it receives true, even after a failure.
 */
export interface VodDeepLink extends WithCallback {
  id: number;
  type: string;
  url: string;
  actionParam?: string;
  /** The screen below the one that the link opens. The back key leads to it. */
  below: StackName;
}

interface DeepLinks {
  url: string | null;
  /** Whether the link has opened a screen. */
  fulfilled: boolean;
  error: boolean;
}

const action = creators('DEEP_LINK');
export const DeepLinkActions = {
  handleVodDeepLink: action<VodDeepLink>('HANDLE_VOD'),
  handleVodFailure: action('VOD_FAILURE'),
  handleVodSuccess: action('VOD_SUCCESS'),
  reset: action('RESET'),
};

export const deepLinkInitialState: DeepLinks = { url: null, fulfilled: false, error: false };

/** Stores the deep link that is being opened, and whether that succeeded. */
export const deepLinkReducer = reducerOf<DeepLinks>(
  deepLinkInitialState,
  on(DeepLinkActions.handleVodDeepLink, (state, { url }) => ({ ...state, url, error: false })),
  on(DeepLinkActions.handleVodSuccess, (state) => ({ ...state, fulfilled: true })),
  on(DeepLinkActions.handleVodFailure, (state) => ({ ...state, error: true })),
  on(DeepLinkActions.reset, () => deepLinkInitialState),
);
