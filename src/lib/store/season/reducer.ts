import type { ContentItem } from '../content/model';
import { ContentDownloadPermissions } from '../content/vocabulary';
import { type RecordsState, recordsReducer } from '../core/records';
import { on } from '../core/reducers';
import type { LicenceEntry } from '../licence/model';
import { PurchaseActions } from '../purchase/actions';
import { openedBy } from '../purchase/heldPlans';
import { SeasonActions, type SeasonRecord } from './actions';

const withDownload = (episode: ContentItem): ContentItem => ({
  ...episode,
  isDownloadable:
    episode.isDownloadable ||
    episode.contentDownload?.permission === ContentDownloadPermissions.ALLOWED,
});

function withPlans(state: RecordsState<SeasonRecord>, plans: LicenceEntry[]) {
  const open = openedBy(plans);
  const seasons = Object.entries(state.data).map(([id, season]) => [
    id,
    season && { ...season, episodes: season.episodes.map(open) },
  ]);
  return { ...state, data: Object.fromEntries(seasons) };
}

/** Seasons with their episodes. */
export const seasonReducer = recordsReducer<SeasonRecord, ContentItem>(
  SeasonActions,
  { list: 'episodes', key: 'id', asKept: withDownload },
  on(PurchaseActions.fetchLicencesSuccess, withPlans),
);
