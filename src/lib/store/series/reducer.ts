import { recordsReducer } from '../core/records';
import { SeriesActions, type SeriesRecord } from './actions';

/** Series with their seasons. */
export const seriesReducer = recordsReducer<SeriesRecord, SeriesRecord['seasons'][number]>(
  SeriesActions,
  { list: 'seasons', key: 'seasonNumber' },
);
