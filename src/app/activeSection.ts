import { ContentSection } from '../lib/store/content/vocabulary';
import { getActiveRoute } from '../navigation/navigator';
import { ROUTE_NAMES } from '../navigation/routes';

const sections: Record<string, string> = ContentSection;

/** The section of the screen in front, when that shows one. */
export function activeSection(): string | undefined {
  const route = getActiveRoute();
  if (route?.name === ROUTE_NAMES.CustomSection) {
    return (route.params as { section?: string } | undefined)?.section;
  }
  return route && sections[route.name.toUpperCase()];
}
