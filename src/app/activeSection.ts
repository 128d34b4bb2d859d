import { ContentSection } from '../lib/store/content/vocabulary';
import { getActiveRoute } from '../navigation/navigator';
import { ROUTE_NAMES, STACK_NAMES } from '../navigation/routes';

const sections: Record<string, string> = ContentSection;

/**
 * Returns the name of the service's section that the current screen displays. Returns undefined for
 * playlists and for screens without a section.
 */
export function getActiveSection(): string | undefined {
  const route = getActiveRoute();
  if (route?.name === ROUTE_NAMES.CustomSection) {
    return (route.params as { section?: string } | undefined)?.section;
  }
  // Exclude playlists. The store has a single section for all playlists, and refreshing this section
  // without an id would remove the displayed playlist.
  if (!route || route.name === STACK_NAMES.Playlist) return undefined;
  return sections[route.name.toUpperCase()];
}
