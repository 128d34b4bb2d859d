import type { ContentItem } from '../content/model';
import { ContentDownloadPermissions } from '../content/vocabulary';
import { uniqBy } from '../core/lists';
import { recordsReducer } from '../core/records';
import { SeasonActions, type SeasonRecord } from './actions';

const withDownload = (episode: ContentItem): ContentItem => ({
  ...episode,
  isDownloadable:
    episode.isDownloadable ||
    episode.contentDownload?.permission === ContentDownloadPermissions.ALLOWED,
});

/** Seasons with their episodes. */
export const seasonReducer = recordsReducer<SeasonRecord>(SeasonActions, (answer, held) => ({
  ...held,
  ...answer,
  episodes: uniqBy([...(held?.episodes ?? []), ...(answer.episodes ?? []).map(withDownload)], 'id'),
}));
