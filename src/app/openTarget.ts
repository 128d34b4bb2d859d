import { until } from '../lib/store/core/until';
import { navigateToTarget } from '../navigation/navigator';
import type { LinkTarget } from '../platform/integrations';

/**
 * Opens the screen to which a link of the device leads. Waits until the client has opened its first
 * screen, which may be "Who's watching?".
 */
export async function openTarget(target: LinkTarget) {
  await until(({ currentRoute }) => currentRoute.currentRoute !== undefined);
  navigateToTarget(target);
}
