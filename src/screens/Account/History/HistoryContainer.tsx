import { ScreenContainer } from '../../../focus/ScreenContainer';
import { ROUTE_NAMES } from '../../../navigation/routes';
import { History } from './History';

export const HistoryContainer = () => (
  <ScreenContainer screenName={ROUTE_NAMES.History} isAccountScreen>
    <History />
  </ScreenContainer>
);
