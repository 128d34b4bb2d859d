import { FocusKeys } from '../../../focus/focusKeys';
import { ROUTE_NAMES } from '../../../navigation/routes';
import { ListPage } from '../ListPage';
import { createPlayHandler } from '../videoCards';
import { useHistory } from './useHistory';

const play = createPlayHandler(ROUTE_NAMES.History);

/** The screen with the videos that the viewer has watched, grouped by day. */
export const History = () => (
  <ListPage
    title="history"
    testID="history-screen-title"
    list={useHistory()}
    rowKey={FocusKeys.HISTORY_SUFFIX}
    cardKey={FocusKeys.HISTORY_VIDEO_CARD}
    play={play}
  />
);
