import type { ContentItem } from '../content/model';
import { ContentDownloadPermissions } from '../content/vocabulary';
import { recordsReducer } from '../core/records';
import { SeasonActions, type SeasonRecord } from './actions';

const withDownload = (episode: ContentItem): ContentItem => ({
  ...episode,
  isDownloadable:
    episode.isDownloadable ||
    episode.contentDownload?.permission === ContentDownloadPermissions.ALLOWED,
});

/** Seasons with their episodes. */
export const seasonReducer = recordsReducer<SeasonRecord, ContentItem>(SeasonActions, {
  list: 'episodes',
  key: 'id',
  asKept: withDownload,
});
