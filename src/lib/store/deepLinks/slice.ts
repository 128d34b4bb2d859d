import type { StackName } from '../../../navigation/routes';
import { creators, type WithCallback } from '../core/actions';
import { on, reducerOf } from '../core/reducers';

/** What the deep-link service tells. */
export const DeepLinkEvents = {
  /** The client was started without a link that leads anywhere. */
  DEFAULT: 'defaultRoute',
} as const;
export type DeepLinkEvent = (typeof DeepLinkEvents)[keyof typeof DeepLinkEvents];

/** The first part of a link. */
export const DeepLinkRoutes = { VIDEO: 'video' } as const;

/** What a link asks the player to do with its video. */
export const DeepLinkActionParamOptions = { PLAY: 'play', DISPLAY: 'display' } as const;

/** The callback is told whether the link is dealt with, so that it isn't opened again later. */
export interface VodDeepLink extends WithCallback {
  id: number;
  type: string;
  /** The whole link. */
  url: string;
  actionParam?: string;
  /** Where Back leads from what the link opens. */
  below: StackName;
}

interface DeepLinks {
  url: string | null;
  /** The link led to a screen. */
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

/** How far the client is with the link that it was asked to open. */
export const deepLinkReducer = reducerOf<DeepLinks>(
  deepLinkInitialState,
  on(DeepLinkActions.handleVodDeepLink, (state, { url }) => ({ ...state, url, error: false })),
  on(DeepLinkActions.handleVodSuccess, (state) => ({ ...state, fulfilled: true })),
  on(DeepLinkActions.handleVodFailure, (state) => ({ ...state, error: true })),
  on(DeepLinkActions.reset, () => deepLinkInitialState),
);
