import { showAlert } from '../../alerts/showAlert';
import { ContentActions } from '../../lib/store/content/actions';
import type { ContentItem, Id, SectionLoadProps } from '../../lib/store/content/model';
import { ContentSection, Endpoints, PlaylistTypes } from '../../lib/store/content/vocabulary';
import { getStore } from '../../lib/store/core/holder';
import { SeriesApi } from '../../lib/store/series/workflows';
import { ALERTS, ERROR_DESCRIPTION_LABELS, ERROR_TITLE_LABELS } from '../../localisation/labelKeys';
import { hasRoute, navigate } from '../../navigation/navigator';
import { ROUTE_NAMES, STACK_NAMES } from '../../navigation/routes';

/** A page of the platform that has no screen of its own. */
export const openSection = (section = '') =>
  navigate(STACK_NAMES.Main, { screen: ROUTE_NAMES.CustomSection, params: { section } });

export const openSeason = (season: Partial<ContentItem>) => navigate(STACK_NAMES.Season, season);

/** Loads a playlist and shows it meanwhile. */
export function openPlaylist(playlist: ContentItem, sectionProps?: SectionLoadProps) {
  getStore()?.dispatch(
    ContentActions.fetchContentRequest({
      id: playlist.id,
      endpoint: Endpoints.PLAYLIST,
      section: ContentSection.PLAYLIST,
      sectionProps,
    }),
  );
  const isSeason = playlist.playlistType === PlaylistTypes.SEASON;
  navigate(isSeason ? STACK_NAMES.Season : STACK_NAMES.Playlist, playlist);
}

/** Shows the list that a video is played from, where there is a page for it. */
export function openListOf({ seasonId, playlistId }: { seasonId?: Id; playlistId?: Id }): boolean {
  const [name, id] = seasonId ? [STACK_NAMES.Season, seasonId] : [STACK_NAMES.Playlist, playlistId];
  if (!id || !hasRoute(name)) return false;
  navigate(name, { id });
  return true;
}

/** Shows the first season of a series. */
export async function openSeries(id: Id) {
  try {
    const { seasons } = await SeriesApi.getById(id, {});
    openSeason({ id: seasons?.[0]?.id });
  } catch (error) {
    console.warn('Failed to look up a series', error);
    showAlert({
      title: ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE,
      subtitle: ERROR_DESCRIPTION_LABELS.DEFAULT_ERROR_MESSAGE,
      buttons: [{ text: ALERTS.OK, dismissAlert: true }],
    });
  }
}
