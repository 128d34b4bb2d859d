import { FocusKeys } from '../../../focus/focusKeys';
import { ScreenContainer } from '../../../focus/ScreenContainer';
import { ROUTE_NAMES } from '../../../navigation/routes';
import { Partitions } from './Partitions';

export const PartitionsContainer = () => (
  <ScreenContainer
    screenName={ROUTE_NAMES.Partitions}
    isAccountScreen
    preferredChildFocusKey={FocusKeys.PARTITIONS}
  >
    <Partitions />
  </ScreenContainer>
);
