import { FocusKeys } from '../../../focus/focusKeys';
import { ROUTE_NAMES } from '../../../navigation/routes';
import { ListPage } from '../ListPage';
import { playFrom } from '../videoCards';
import { useFavourites } from './useFavourites';

const play = playFrom(ROUTE_NAMES.Favourite);

/** The videos that the viewer has marked. */
export const Favourite = () => (
  <ListPage
    title="favourites"
    testID="favourite-screen-title"
    list={useFavourites()}
    rowKey={FocusKeys.FAVOURITES_SUFFIX}
    cardKey={FocusKeys.FAVOURITE_VIDEO_CARD}
    play={play}
  />
);
