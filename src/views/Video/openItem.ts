import { $realm } from '../../foundation/realm/service';
import { ContentActions } from '../../lib/store/content/actions';
import type { ContentItem, Id, SectionLoadProps } from '../../lib/store/content/model';
import { ContentSection, Endpoints, PlaylistTypes } from '../../lib/store/content/vocabulary';
import { getStore } from '../../lib/store/core/holder';
import { leaveFor, navigate } from '../../navigation/navigator';
import { ROUTE_NAMES, STACK_NAMES } from '../../navigation/routes';

/** A page of the platform that has no screen of its own. */
export const openSection = (section = '') =>
  navigate(STACK_NAMES.Main, { screen: ROUTE_NAMES.CustomSection, params: { section } });

export const openSeason = (season: Partial<ContentItem>) => navigate(STACK_NAMES.Season, season);

/** How much of a playlist its page shows, and reads of it at a time. */
export const playlistPage = (): SectionLoadProps => ({
  resultPerPage: 20,
  displayGeoblocked: $realm.dataRaw.geoBlockedContentDisplayMode,
});

export const playlistRequest = (id: Id, sectionProps?: SectionLoadProps) => ({
  id,
  endpoint: Endpoints.PLAYLIST,
  section: ContentSection.PLAYLIST,
  sectionProps,
});

/** Loads a playlist and shows it meanwhile. */
export function openPlaylist(playlist: ContentItem, sectionProps?: SectionLoadProps) {
  getStore()?.dispatch(
    ContentActions.fetchContentRequest(playlistRequest(playlist.id, sectionProps)),
  );
  const isSeason = playlist.playlistType === PlaylistTypes.SEASON;
  navigate(isSeason ? STACK_NAMES.Season : STACK_NAMES.Playlist, playlist);
}

/** Leaves the player for the list that a video is played from, if there is one. */
export function openListOf({ seasonId, playlistId }: { seasonId?: Id; playlistId?: Id }): boolean {
  const [name, id] = seasonId ? [STACK_NAMES.Season, seasonId] : [STACK_NAMES.Playlist, playlistId];
  if (!id) return false;
  leaveFor(name, { id });
  return true;
}

/** Shows the first season of a series. Its screen looks up which that is. */
export const openSeries = (seriesId: Id) => navigate(STACK_NAMES.Season, { seriesId });
