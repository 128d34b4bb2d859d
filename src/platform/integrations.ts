import { onConnectivityChange } from './connectivity';

export const NetworkStatus = { CONNECTED: 'connected', DISCONNECTED: 'disconnected' } as const;
export type NetworkStatus = (typeof NetworkStatus)[keyof typeof NetworkStatus];

export const VisibilityStatus = { HIDDEN: 'hidden', VISIBLE: 'visible' } as const;
export type VisibilityStatus = (typeof VisibilityStatus)[keyof typeof VisibilityStatus];

/** A screen that the set asks for. */
export interface LinkTarget {
  stackName: string;
  params?: object;
}

type Attach<Event> = (listener: (event: Event) => void) => unknown;
type Detach = (handle: unknown) => void;

/** What a set tells the client by itself. Each build hands over what its set can report. */
export interface PlatformIntegrations {
  attachNetworkStatusEventListener?: Attach<NetworkStatus>;
  detachNetworkStatusEventListener?: Detach;
  attachVisibilityStatusEventListener?: Attach<VisibilityStatus>;
  detachVisibilityStatusEventListener?: Detach;
  attachDeepLinkingListener?: Attach<LinkTarget>;
  detachDeepLinkingListener?: Detach;
  /** Hands over the link that waits on the set, if there is one. */
  deepLink?: (open: (target: LinkTarget) => void) => void;
}

/** What this set tells. Which builds listen to it is their own affair. */
export const platformIntegrations: PlatformIntegrations = {
  attachNetworkStatusEventListener: (listener) =>
    onConnectivityChange((isConnected) =>
      listener(isConnected ? NetworkStatus.CONNECTED : NetworkStatus.DISCONNECTED),
    ),
  detachNetworkStatusEventListener(stop) {
    if (stop instanceof Function) stop();
  },
};
