import type { ClientState } from '../foundation/services/extraSentryData';
import { getStore } from '../lib/store/core/holder';
import { VisibilityStatus } from '../platform/integrations';

/**
 * Returns the current screen and the visibility of the client for crash reports. Returns undefined
 * before the store has been created.
 */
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
