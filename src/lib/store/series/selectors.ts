import { recordSelectors } from '../core/records';

const { getState, getData, getById, makeGetState, makeGetData, makeGetById } = recordSelectors(
  ({ series }) => series,
);

export const SeriesSelectors = {
  getState,
  getData,
  getSeriesById: getById,
  makeGetState,
  makeGetData,
  makeGetSeriesById: makeGetById,
};
