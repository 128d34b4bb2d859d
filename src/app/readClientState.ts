import type { ClientState } from '../foundation/services/extraSentryData';
import { getStore } from '../lib/store/core/holder';
import { VisibilityStatus } from '../platform/integrations';

/** Where the client is, for crash reports; nothing before there is a store. */
export function readClientState(): ClientState | undefined {
  const state = getStore()?.getState();
  if (!state) return undefined;
  const { currentRoute } = state.currentRoute;
  return {
    isAppVisible: state.appLifecycle.visibilityStatus === VisibilityStatus.VISIBLE,
    routeName: currentRoute?.name,
    routeParams: currentRoute?.params,
  };
}
