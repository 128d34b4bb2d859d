import { isFiretv, isWebBased } from '../platform/detection';
import type {
  LinkTarget,
  NetworkStatus,
  PlatformIntegrations,
  VisibilityStatus,
} from '../platform/integrations';

let currentIntegrations: PlatformIntegrations | undefined;

/**
 * Creates a function such as `setNetworkStatusEventListener`, which adds a listener for one kind of
 * event. That function returns another function, which removes the listener. If the devices of this
 * build don't report such events, the listener is never called.
 */
function createSubscriber<Event>(
  isReported: boolean,
  attach: (source: PlatformIntegrations, listener: (event: Event) => void) => unknown,
  detach: (source: PlatformIntegrations, handle: unknown) => void,
) {
  return (listener?: (event: Event) => void): (() => void) | undefined => {
    if (!listener) return undefined;
    // Remember the object that the listener was added to. The listener must be removed from the same
    // object, even if `currentIntegrations` has been replaced by then.
    const source = isReported ? currentIntegrations : undefined;
    const handle = source && attach(source, listener);
    return () => {
      if (source) detach(source, handle);
    };
  };
}

/**
 * Returns the object that reports events of the device. Code outside of components uses this function,
 * because it can't call the hook `usePlatformIntegrations`.
 */
export const getPlatformIntegrations = () => currentIntegrations;

const accessors = {
  getPlatformIntegrations,
  setPlatformIntegrations(integrations: PlatformIntegrations) {
    currentIntegrations = integrations;
  },
  setNetworkStatusEventListener: createSubscriber<NetworkStatus>(
    isWebBased || isFiretv(),
    (source, listener) => source.attachNetworkStatusEventListener?.(listener),
    (source, handle) => source.detachNetworkStatusEventListener?.(handle),
  ),
  setVisibilityStatusEventListener: createSubscriber<VisibilityStatus>(
    isWebBased,
    (source, listener) => source.attachVisibilityStatusEventListener?.(listener),
    (source, handle) => source.detachVisibilityStatusEventListener?.(handle),
  ),
  setDeepLinkEventListener: createSubscriber<LinkTarget>(
    isWebBased,
    (source, listener) => source.attachDeepLinkingListener?.(listener),
    (source, handle) => source.detachDeepLinkingListener?.(handle),
  ),
};

/**
 * Returns functions that listen to events of the device, such as a lost connection. If `integrations`
 * is passed, it replaces the previous source of these events.
 */
export function usePlatformIntegrations(integrations?: PlatformIntegrations) {
  if (integrations) currentIntegrations = integrations;
  return { ...accessors, deepLink: currentIntegrations?.deepLink };
}
