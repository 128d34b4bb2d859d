/*
 * Wraps the preference sections in a titled page, within a screen container that bears the route's
 * name and is marked as an account screen. It keeps no state.
 */
import { ScreenContainer } from '../../../focus/ScreenContainer';
import { BUTTON_LABELS } from '../../../localisation/labelKeys';
import { ROUTE_NAMES } from '../../../navigation/routes';
import { TitledPage } from '../TitledPage';
import { Preferences } from './Preferences';

export const PreferencesContainer = () => (
  <ScreenContainer screenName={ROUTE_NAMES.Preferences} isAccountScreen>
    <TitledPage title={BUTTON_LABELS.PREFERENCES} testID="preferences-screen-title">
      <Preferences />
    </TitledPage>
  </ScreenContainer>
);
