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
import { LockedTitle } from './LockedTitle';
import type { LockedTitleProps } from './useLockedTitle';
import { useSelection } from './useSelection';

/** The plans that unlock a title, or the reason why the viewer can't choose one. */
function Selection(props: LockedTitleProps) {
  const track = useTrack();
  const { title, shown, titlePlanIds, isFetchingStore, obstacle, affectedPlans, load } =
    useSelection(props);
  if (obstacle && obstacle !== 'loading') {
    return (
      <NoPlans
        obstacle={obstacle}
        affectedPlans={affectedPlans}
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
        {HAS_SPACE_FOR_LOGO && (
          <View style={styles.logo}>
            <HeaderLogo />
          </View>
        )}
        <LockedTitle title={title} />
        <View style={styles.plans}>
          {obstacle ? (
            <Loader />
          ) : (
            <LicencesRow
              data={shown}
              titlePlanIds={titlePlanIds}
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

/**
 * The screen on which the viewer buys a plan in order to watch a locked title. Guests see the sign-in
 * instead, because a purchase needs an account.
 */
export function LicenceSelection(props: LockedTitleProps) {
  useEffect(() => {
    if (!$authentication.isLoggedIn) popTo(STACK_NAMES.Authentication);
  }, []);
  return (
    <ScreenContainer screenName={STACK_NAMES.LicenceSelection}>
      {$authentication.isLoggedIn && <Selection {...props} />}
    </ScreenContainer>
  );
}

/** Whether the logo is displayed. On small screens, the plans need its space. */
const HAS_SPACE_FOR_LOGO = Styles.DEVICE_HEIGHT > 600;

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', gap: Styles.GUTTER, paddingVertical: Styles.GUTTER_BIG },
  logo: { flexShrink: 1, alignItems: 'center', height: Styles.LOGO_WIDTH / 2 },
  plans: { flexGrow: 1, width: '100%', justifyContent: 'center' },
});
