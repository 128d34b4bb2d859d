import { onAppStateChange } from './appState';
import { onConnectivityChange } from './connectivity';

export const NetworkStatus = { CONNECTED: 'connected', DISCONNECTED: 'disconnected' } as const;
export type NetworkStatus = (typeof NetworkStatus)[keyof typeof NetworkStatus];

export const VisibilityStatus = { HIDDEN: 'hidden', VISIBLE: 'visible' } as const;
export type VisibilityStatus = (typeof VisibilityStatus)[keyof typeof VisibilityStatus];

/** A screen that the device asks the client to open. */
export interface LinkTarget {
  stackName: string;
  params?: object;
}

type Attach<Event> = (listener: (event: Event) => void) => unknown;
type Detach = (handle: unknown) => void;

/**
 * Events of the device that the client can listen to. Each build provides those that its device
 * supports.
 */
export interface PlatformIntegrations {
  attachNetworkStatusEventListener?: Attach<NetworkStatus>;
  detachNetworkStatusEventListener?: Detach;
  attachVisibilityStatusEventListener?: Attach<VisibilityStatus>;
  detachVisibilityStatusEventListener?: Detach;
  attachDeepLinkingListener?: Attach<LinkTarget>;
  detachDeepLinkingListener?: Detach;
  /** Calls `open` with the screen that the device wants the client to open, if there is one. */
  deepLink?: (open: (target: LinkTarget) => void) => void;
}

/** Removes a listener. Its handle is the function that removes it. */
const detach: Detach = (unsubscribe) => {
  if (unsubscribe instanceof Function) unsubscribe();
};

/** The events that are available where the client runs in a browser. */
export const platformIntegrations: PlatformIntegrations = {
  attachNetworkStatusEventListener: (listener) =>
    onConnectivityChange((isConnected) =>
      listener(isConnected ? NetworkStatus.CONNECTED : NetworkStatus.DISCONNECTED),
    ),
  detachNetworkStatusEventListener: detach,
  attachVisibilityStatusEventListener: (listener) =>
    onAppStateChange((state) =>
      listener(state === 'background' ? VisibilityStatus.HIDDEN : VisibilityStatus.VISIBLE),
    ),
  detachVisibilityStatusEventListener: detach,
};
