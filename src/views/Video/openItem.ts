import type { ContentItem, Id } from '../../lib/store/content/model';
import { PlaylistTypes } from '../../lib/store/content/vocabulary';
import { navigate, popTo } from '../../navigation/navigator';
import { ROUTE_NAMES, STACK_NAMES } from '../../navigation/routes';

/** A page of the service that has no screen of its own. */
export const openSection = (section = '') =>
  navigate(STACK_NAMES.Main, { screen: ROUTE_NAMES.CustomSection, params: { section } });

export const openSeason = (season: Partial<ContentItem>) => navigate(STACK_NAMES.Season, season);

/** Some playlists are seasons. */
export const openPlaylist = (playlist: ContentItem) =>
  navigate(
    playlist.playlistType === PlaylistTypes.SEASON ? STACK_NAMES.Season : STACK_NAMES.Playlist,
    playlist,
  );

interface Place {
  seasonId?: Id;
  playlistId?: Id;
}

/** Leaves the player for the list that a video is played from, if there is one. */
export function openListOf(video: Partial<ContentItem>, { seasonId, playlistId }: Place): boolean {
  const isInPlaylist = playlistId && !seasonId;
  // The player may have gone on into the next season.
  const season = video.episodeInformation?.season ?? seasonId;
  const [name, id] = isInPlaylist
    ? [STACK_NAMES.Playlist, playlistId]
    : [STACK_NAMES.Season, season];
  if (!id) return false;
  popTo(name, { id });
  return true;
}

/** Shows the first season of a series. Its screen looks up which that is. */
export const openSeries = (seriesId: Id) => navigate(STACK_NAMES.Season, { seriesId });
