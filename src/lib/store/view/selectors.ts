/*
 * Reads the pages from the `view` slice, as plain selectors and as variants made by
 * `selectorFactory`.
 */
import { selectorFactory } from '../core/selectors';
import type { AppState } from '../slices';

const getState = ({ view }: AppState) => view;
const getViewData = (state: AppState) => getState(state).data;
/**
 * Undefined, not an error, if the slice, the template or the page is missing.
 */
const getViewByTypeAndId = (state: AppState, id: string, type: string) =>
  getState(state)?.data?.[type]?.[id];

export const ViewSelectors = {
  getState,
  getViewData,
  getViewByTypeAndId,
  makeGetState: selectorFactory(getState),
  makeGetViewData: selectorFactory(getViewData),
  makeGetViewByTypeAndId: selectorFactory(getViewByTypeAndId),
};
