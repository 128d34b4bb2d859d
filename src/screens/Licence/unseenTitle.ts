import { getActiveRoute, isOpen } from '../../navigation/navigator';
import { STACK_NAMES } from '../../navigation/routes';

/**
 * With what the player shows the page of the title that the plans in front open. Nothing where that page
 * lies below them; a link leads to the plans at once.
 */
export function unseenTitle(): object | undefined {
  const { name, params } = getActiveRoute() ?? {};
  const isWanted = name === STACK_NAMES.LicenceSelection && params && 'id' in params;
  if (!isWanted || isOpen(STACK_NAMES.VideoPlayer)) return undefined;
  return { ...params, showVideoOverlay: true };
}
