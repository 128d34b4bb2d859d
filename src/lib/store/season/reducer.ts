import { ContentActions } from '../content/actions';
import type { ContentItem } from '../content/model';
import { keyOf } from '../content/normalise';
import { ContentDownloadPermissions } from '../content/vocabulary';
import { type RecordsState, recordsReducer } from '../core/records';
import { on } from '../core/reducers';
import type { LicenceEntry } from '../licence/model';
import { PurchaseActions } from '../purchase/actions';
import { createUnlocker } from '../purchase/grantedPlans';
import { SeasonActions, type SeasonRecord } from './actions';

const withDownload = (episode: ContentItem): ContentItem => ({
  ...episode,
  isDownloadable:
    episode.isDownloadable ||
    episode.contentDownload?.permission === ContentDownloadPermissions.ALLOWED,
});

function withPlans(state: RecordsState<SeasonRecord>, plans: LicenceEntry[]) {
  const unlock = createUnlocker(plans);
  const seasons = Object.entries(state.data).map(([id, season]) => [
    id,
    season && { ...season, episodes: season.episodes.map(unlock) },
  ]);
  return { ...state, data: Object.fromEntries(seasons) };
}

/** The viewer may have read on far beyond what is asked for again with its season. */
function withProgress(state: RecordsState<SeasonRecord>, item: ContentItem) {
  const isSame = (episode: ContentItem) => keyOf(episode) === keyOf(item);
  const season = Object.values(state.data).find((one) => one?.episodes.some(isSame));
  if (!season) return state;
  const { watchProgress } = item;
  const episodes = season.episodes.map((one) => (isSame(one) ? { ...one, watchProgress } : one));
  return { ...state, data: { ...state.data, [season.id]: { ...season, episodes } } };
}

/** Seasons with their episodes. */
export const seasonReducer = recordsReducer<SeasonRecord, ContentItem>(
  SeasonActions,
  { list: 'episodes', key: 'id', transform: withDownload },
  on(PurchaseActions.fetchLicencesSuccess, withPlans),
  on(ContentActions.fetchContentByIdSuccess, withProgress),
);
