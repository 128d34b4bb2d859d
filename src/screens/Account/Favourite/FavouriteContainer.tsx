import { ScreenContainer } from '../../../focus/ScreenContainer';
import { ROUTE_NAMES } from '../../../navigation/routes';
import { Favourite } from './Favourite';

export const FavouriteContainer = () => (
  <ScreenContainer screenName={ROUTE_NAMES.Favourite} isAccountScreen>
    <Favourite />
  </ScreenContainer>
);
