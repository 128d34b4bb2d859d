/*
 * Places the plans in a screen container under their route name, marked as an account screen.
 */
import { ScreenContainer } from '../../../focus/ScreenContainer';
import { ROUTE_NAMES } from '../../../navigation/routes';
import { Subscriptions } from './Subscriptions';

export const SubscriptionsContainer = () => (
  <ScreenContainer screenName={ROUTE_NAMES.Subscriptions} isAccountScreen>
    <Subscriptions />
  </ScreenContainer>
);
