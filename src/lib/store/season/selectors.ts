import { recordSelectors } from '../core/records';

const { getState, getData, getById, makeGetState, makeGetData, makeGetById } = recordSelectors(
  ({ season }) => season,
);

export const SeasonSelectors = {
  getState,
  getData,
  getSeasonById: getById,
  makeGetState,
  makeGetData,
  makeGetSeasonById: makeGetById,
};
