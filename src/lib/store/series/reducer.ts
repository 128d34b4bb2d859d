import { recordsReducer } from '../core/records';
import { SeriesActions, type SeriesRecord } from './actions';

export const seriesReducer = recordsReducer<SeriesRecord, SeriesRecord['seasons'][number]>(
  SeriesActions,
  { list: 'seasons', key: 'seasonNumber' },
);
