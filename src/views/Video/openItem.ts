import type { ContentItem, Id } from '../../lib/store/content/model';
import { PlaylistTypes } from '../../lib/store/content/vocabulary';
import { navigate, popTo } from '../../navigation/navigator';
import { ROUTE_NAMES, STACK_NAMES } from '../../navigation/routes';

/** Opens a page by its name. The service describes the contents of the page. */
export const openSection = (section = '') =>
  navigate(STACK_NAMES.Main, { screen: ROUTE_NAMES.CustomSection, params: { section } });

export const openSeason = (season: Partial<ContentItem>) => navigate(STACK_NAMES.Season, season);

/**
 * Opens the screen of a playlist. If the service marks the playlist as a season, opens the season
 * screen instead.
 */
export const openPlaylist = (playlist: ContentItem) =>
  navigate(
    playlist.playlistType === PlaylistTypes.SEASON ? STACK_NAMES.Season : STACK_NAMES.Playlist,
    playlist,
  );

interface ListIds {
  seasonId?: Id;
  playlistId?: Id;
}

/**
 * Leaves the player and opens the season or playlist that contains the video. If there is none, stays
 * in the player and returns false.
 */
export function openListOf(
  video: Partial<ContentItem>,
  { seasonId, playlistId }: ListIds,
): boolean {
  const isInPlaylist = playlistId && !seasonId;
  // Prefer the season of the current episode: the player may have continued with the next season.
  const season = video.episodeInformation?.season ?? seasonId;
  const [name, id] = isInPlaylist
    ? [STACK_NAMES.Playlist, playlistId]
    : [STACK_NAMES.Season, season];
  if (!id) return false;
  popTo(name, { id });
  return true;
}

/** Opens the first season of a series. The season screen requests this season from the service. */
export const openSeries = (seriesId: Id) => navigate(STACK_NAMES.Season, { seriesId });
