import { ContentSection } from '../lib/store/content/vocabulary';
import { getActiveRoute } from '../navigation/navigator';
import { ROUTE_NAMES, STACK_NAMES } from '../navigation/routes';

const sections: Record<string, string> = ContentSection;

/** The section of the screen in front, when that shows one. */
export function activeSection(): string | undefined {
  const route = getActiveRoute();
  if (route?.name === ROUTE_NAMES.CustomSection) {
    return (route.params as { section?: string } | undefined)?.section;
  }
  // One section holds all playlists: emptied and asked for without an id, it would lose the shown one.
  if (!route || route.name === STACK_NAMES.Playlist) return undefined;
  return sections[route.name.toUpperCase()];
}
