import { FocusKeys } from '../../../focus/focusKeys';
import { ROUTE_NAMES } from '../../../navigation/routes';
import { ListPage } from '../ListPage';
import { createPlayHandler } from '../videoCards';
import { useFavourites } from './useFavourites';

const play = createPlayHandler(ROUTE_NAMES.Favourite);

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
