import { FocusKeys } from '../../../focus/focusKeys';
import { ROUTE_NAMES } from '../../../navigation/routes';
import { ListPage } from '../ListPage';
import { playFrom } from '../videoCards';
import { useHistory } from './useHistory';

const play = playFrom(ROUTE_NAMES.History);

/** What the viewer has watched, day by day. */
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
