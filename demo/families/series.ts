import { seasonById, seriesById } from '../catalogue/catalogue';
import type { Item, Season } from '../catalogue/model';
import { requireFound } from '../core/http';
import { numberFrom, pageAfter } from '../core/paging';
import { forViewer, type ViewerCall } from '../core/routes';
import { neighboursOf } from '../records/neighbours';
import { recordOf } from '../records/records';
import { filterVisible, pageSizeFrom, requireTitle } from '../records/visibility';

const seriesOf = (season: Season) => requireFound(seriesById(season.seriesId), 'series');

function pageOf<T extends Item>(all: readonly T[], call: ViewerCall) {
  const { query } = call;
  return pageAfter(filterVisible(all, call), query.get('lastSeen'), pageSizeFrom(query, 'rpp', 25));
}

export const seriesRoutes = [
  forViewer.get('/api/v4/series/:id', (call) => {
    const series = requireTitle(seriesById(call.params.id), call);
    const { items, paging } = pageOf(series.seasons, call);
    return {
      ...recordOf(series, call),
      seasons: items.map((season) => recordOf(season, call)),
      paging,
    };
  }),

  forViewer.get('/api/v4/series/:id/adjacentTo/:seasonId', (call) => {
    const { seasons } = requireTitle(seriesById(call.params.id), call);
    const { preceding, following } = neighboursOf(
      filterVisible(seasons, call),
      ({ id }) => String(id) === call.params.seasonId,
      numberFrom(call.query, 'size', 20),
    );
    return {
      precedingSeasons: preceding.map((season) => recordOf(season, call)),
      followingSeasons: following.map((season) => recordOf(season, call)),
    };
  }),

  forViewer.get('/api/v4/season/:id', (call) => {
    const season = requireTitle(seasonById(call.params.id), call);
    const { id, title } = seriesOf(season);
    const { items, paging } = pageOf(season.episodes, call);
    return {
      ...recordOf(season, call),
      series: { id, title },
      episodes: items.map((episode) => recordOf(episode, call)),
      paging,
    };
  }),
];
