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

const addDownloadFlag = (episode: ContentItem): ContentItem => ({
  ...episode,
  isDownloadable:
    episode.isDownloadable ||
    episode.contentDownload?.permission === ContentDownloadPermissions.ALLOWED,
});

function unlockEpisodes(state: RecordsState<SeasonRecord>, plans: LicenceEntry[]) {
  const unlock = createUnlocker(plans);
  const seasons = Object.entries(state.data).map(([id, season]) => [
    id,
    season && { ...season, episodes: season.episodes.map(unlock) },
  ]);
  return { ...state, data: Object.fromEntries(seasons) };
}

/**
 * Updates the watch progress of an episode. Reloading the season isn't enough, because the response may
 * contain only its first episodes.
 */
function updateProgress(state: RecordsState<SeasonRecord>, item: ContentItem) {
  const isSame = (episode: ContentItem) => keyOf(episode) === keyOf(item);
  const season = Object.values(state.data).find((one) => one?.episodes.some(isSame));
  if (!season) return state;
  const { watchProgress } = item;
  const episodes = season.episodes.map((one) => (isSame(one) ? { ...one, watchProgress } : one));
  return { ...state, data: { ...state.data, [season.id]: { ...season, episodes } } };
}

export const seasonReducer = recordsReducer<SeasonRecord, ContentItem>(
  SeasonActions,
  { list: 'episodes', key: 'id', transform: addDownloadFlag },
  on(PurchaseActions.fetchLicencesSuccess, unlockEpisodes),
  on(ContentActions.fetchContentByIdSuccess, updateProgress),
);
