import { isFiretv, isWebBased } from '../platform/detection';
import type {
  LinkTarget,
  NetworkStatus,
  PlatformIntegrations,
  VisibilityStatus,
} from '../platform/integrations';

let held: PlatformIntegrations | undefined;

/**
 * Makes the function that follows one kind of event, on the builds whose sets report it. It gives
 * back the function that ends the following.
 */
function follower<Event>(
  isReported: boolean,
  attach: (from: PlatformIntegrations, listener: (event: Event) => void) => unknown,
  detach: (from: PlatformIntegrations, handle: unknown) => void,
) {
  return (listener?: (event: Event) => void): (() => void) | undefined => {
    if (!listener) return undefined;
    // Whoever attached the listener must also let it go, even when another set of integrations came.
    const from = isReported ? held : undefined;
    const handle = from && attach(from, listener);
    return () => {
      if (from) detach(from, handle);
    };
  };
}

/** For callers that are no components. */
export const getPlatformIntegrations = () => held;

const accessors = {
  getPlatformIntegrations,
  setPlatformIntegrations(integrations: PlatformIntegrations) {
    held = integrations;
  },
  setNetworkStatusEventListener: follower<NetworkStatus>(
    isWebBased || isFiretv(),
    (from, listener) => from.attachNetworkStatusEventListener?.(listener),
    (from, handle) => from.detachNetworkStatusEventListener?.(handle),
  ),
  setVisibilityStatusEventListener: follower<VisibilityStatus>(
    isWebBased,
    (from, listener) => from.attachVisibilityStatusEventListener?.(listener),
    (from, handle) => from.detachVisibilityStatusEventListener?.(handle),
  ),
  setDeepLinkEventListener: follower<LinkTarget>(
    isWebBased,
    (from, listener) => from.attachDeepLinkingListener?.(listener),
    (from, handle) => from.detachDeepLinkingListener?.(handle),
  ),
};

/** What the set tells by itself. Integrations that are given take the place of those held before. */
export function usePlatformIntegrations(integrations?: PlatformIntegrations) {
  if (integrations) held = integrations;
  return { ...accessors, deepLink: held?.deepLink };
}
