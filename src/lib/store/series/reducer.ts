import { recordsReducer } from '../core/records';
import { SeriesActions, type SeriesRecord } from './actions';

/** Stores series with the seasons that are loaded so far. */
export const seriesReducer = recordsReducer<SeriesRecord, SeriesRecord['seasons'][number]>(
  SeriesActions,
  { list: 'seasons', key: 'seasonNumber' },
);
