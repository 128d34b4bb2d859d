import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { Loader } from '../../../components/Loader';
import { HeaderLogo } from '../../../components/Logo';
import { ScreenContainer } from '../../../focus/ScreenContainer';
import { useTrack } from '../../../foundation/analytics/AnalyticsContext';
import { VideoEvents } from '../../../foundation/analytics/analyticsEvents';
import { Styles } from '../../../foundation/theme/metrics';
import { goBack, popTo } from '../../../navigation/navigator';
import { STACK_NAMES } from '../../../navigation/routes';
import { $authentication } from '../../../session/authentication';
import { Backdrop } from '../../Authentication/Backdrop';
import { NoPlans } from '../NoPlans';
import { LicencesRow } from '../row/LicencesRow';
import { useSelection } from './useSelection';
import type { Wanted } from './useWantedTitle';
import { WantedTitle } from './WantedTitle';

/** The plans that open a locked title. */
function Selection(wanted: Wanted) {
  const track = useTrack();
  const { title, shown, isFetchingStore, obstacle, concerned, load } = useSelection(wanted);
  if (obstacle && obstacle !== 'loading') {
    return (
      <NoPlans
        obstacle={obstacle}
        concerned={concerned}
        onRetry={load}
        onLeave={() => {
          track(VideoEvents.LICENCES_CLOSE);
          goBack();
        }}
      />
    );
  }
  return (
    <>
      <Backdrop />
      <View style={styles.page}>
        {HAS_ROOM_FOR_LOGO && (
          <View style={styles.logo}>
            <HeaderLogo />
          </View>
        )}
        <WantedTitle title={title} />
        <View style={styles.plans}>
          {obstacle ? (
            <Loader />
          ) : (
            <LicencesRow
              data={shown}
              fetchingStore={isFetchingStore}
              forceFocus
              shouldUseShortCards
            />
          )}
        </View>
      </View>
    </>
  );
}

/** Nobody buys without an account: the sign-in takes the place of the page for a guest. */
export function LicenceSelection(wanted: Wanted) {
  useEffect(() => {
    if (!$authentication.isLoggedIn) popTo(STACK_NAMES.Authentication);
  }, []);
  return (
    <ScreenContainer screenName={STACK_NAMES.LicenceSelection}>
      {$authentication.isLoggedIn && <Selection {...wanted} />}
    </ScreenContainer>
  );
}

/** On the lowest screens the plans need it. */
const HAS_ROOM_FOR_LOGO = Styles.DEVICE_HEIGHT > 600;

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', gap: Styles.GUTTER, paddingVertical: Styles.GUTTER_BIG },
  logo: { flexShrink: 1, alignItems: 'center', height: Styles.LOGO_WIDTH / 2 },
  plans: { flexGrow: 1, width: '100%', justifyContent: 'center' },
});
