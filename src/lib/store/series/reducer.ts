import { uniqBy } from '../core/lists';
import { recordsReducer } from '../core/records';
import { SeriesActions, type SeriesRecord } from './actions';

/** Series with their seasons. */
export const seriesReducer = recordsReducer<SeriesRecord>(SeriesActions, (answer, held) =>
  held
    ? {
        ...held,
        ...answer,
        seasons: uniqBy([...(held.seasons ?? []), ...(answer.seasons ?? [])], 'seasonNumber'),
      }
    : answer,
);
