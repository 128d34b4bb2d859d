import { ContentSelectors } from '../content/selectors';
import { BucketType } from '../content/vocabulary';
import { selectorFactoryFor } from '../core/selectors';
import type { AppState } from '../slices';

export const UpcomingTypes = { UPCOMING_EVENTS: 'upcomingEvents' } as const;

/** Whether a response contains a list of events. @public */
export const hasUpcomingEvents = (answer: object): boolean => 'events' in answer;

const getState = ({ upcoming }: AppState) => upcoming;

/** Returns the upcoming events as a row of cards. */
const getEventsState = (state: AppState) => {
  const slice = getState(state);
  return {
    ...slice,
    rowTypeData: { title: UpcomingTypes.UPCOMING_EVENTS },
    contentList: ContentSelectors.getContentArrayByIds(state, slice?.ids),
    bucketId: UpcomingTypes.UPCOMING_EVENTS,
    exid: null,
    type: BucketType.LIVE,
  };
};

const selectorFactory = selectorFactoryFor('upcoming', 'content');

export const UpcomingSelectors = {
  makeGetState: selectorFactory(getState),
  makeGetEventsState: selectorFactory(getEventsState),
};
