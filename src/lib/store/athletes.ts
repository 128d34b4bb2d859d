import type { ContentItem, Id } from './content/model';
import { selectorFactory } from './core/selectors';
import type { AppState } from './slices';

interface Athlete {
  id: Id;
  videos?: { contentItems?: ContentItem[] };
}

/**
 * The state of the athletes in clients for sports services. It is always missing in this client, which
 * has no reducer for it.
 */
export interface AthleteState {
  ids: Id[];
  data: Record<string, Athlete | undefined>;
  selectedAthlete?: Athlete;
}

const getState = ({ athlete }: AppState) => athlete;
const getData = (state: AppState) => {
  const { ids = [], data = {} } = getState(state) ?? {};
  return ids.flatMap((id) => data[id] ?? []);
};
const getSelectedAthleteState = (state: AppState) => getState(state)?.selectedAthlete;

export const AthleteSelectors = {
  getState,
  getData,
  getSelectedAthleteState,
  makeGetState: selectorFactory(getState),
  makeGetData: selectorFactory(getData),
  makeGetSelectedAthleteState: selectorFactory(getSelectedAthleteState),
};
