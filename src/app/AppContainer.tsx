import {
  BaseNavigationContainer,
  DefaultTheme,
  type NavigationAction,
  type NavigationState,
} from '@react-navigation/native';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { ErrorBoundary } from '../focus/ErrorBoundary';
import { currentFocusKeyRef } from '../focus/focusMemory';
import { getTheme, NavigationTheme } from '../foundation/theme/theme';
import { getStore } from '../lib/store/core/holder';
import { CurrentRouteActions } from '../lib/store/currentRoute';
import { ERROR_CODES } from '../lib/store/overlay/errors';
import { Overlays } from '../lib/store/overlay/overlays';
import { OverlayActions } from '../lib/store/overlay/slice';
import { useIsRTL } from '../localisation/context';
import { getActiveSceneName, getCurrentRoute, navigatorRef } from '../navigation/navigator';
import { isVideoPlayerScreen } from '../navigation/routes';
import { isFiretv, isTizen, isWebBased } from '../platform/detection';
import { onUnclaimedBackKey } from '../platform/remote';
import { handleBackPress } from './handleBackPress';
import { RootStack } from './navigator/RootStack';
import { onNavigationStateChange } from './onNavigationStateChange';
import { useAccountLanguage } from './useAccountLanguage';
import { useAppLifecycleMonitors } from './useAppLifecycleMonitors';
import { useDefaultPlatformEventReactions } from './useDefaultPlatformEventReactions';

const theme = { ...DefaultTheme, ...NavigationTheme };

/** The other sets report no change of the network. */
const isNetworkReported = isFiretv() || (isWebBased && !isTizen());

/** Says so when the network is gone, over whatever is on the screen. */
function useOfflineOverlay() {
  const { hasAppJustBecomeDisconnected } = useAppLifecycleMonitors();
  const isDue = isNetworkReported && hasAppJustBecomeDisconnected;
  useEffect(() => {
    // A player says so itself, once it has nothing left to show.
    if (!isDue || isVideoPlayerScreen(getActiveSceneName() ?? '')) return;
    const payload = {
      code: ERROR_CODES.OFFLINE,
      goBackButton: false,
      focusKeyOnClose: currentFocusKeyRef.current,
    };
    getStore()?.dispatch(OverlayActions.loadOverlay({ route: Overlays.Error, payload }));
  }, [isDue]);
}

// Nothing leads back to the splash, which is no mistake of anybody's.
function reportUnhandled({ type, payload }: NavigationAction) {
  if (type !== 'GO_BACK') console.warn(`No screen answers to ${type}`, payload);
}

interface Props {
  onNavigationStateChange?: (state: NavigationState | undefined) => void;
}

/** The root of the screens. */
export function AppContainer(props: Props) {
  const direction = useIsRTL() ? 'rtl' : 'ltr';
  const followAccount = useAccountLanguage();
  useOfflineOverlay();
  useDefaultPlatformEventReactions();
  useEffect(() => onUnclaimedBackKey(handleBackPress), []);

  function follow(state: NavigationState | undefined) {
    onNavigationStateChange(state);
    props.onNavigationStateChange?.(state);
    if (state) getStore()?.dispatch(CurrentRouteActions.setCurrentRoute(getCurrentRoute(state)));
    followAccount();
  }
  return (
    <ErrorBoundary>
      <View
        testID="root"
        {...{ dir: direction }}
        style={[styles.root, { backgroundColor: getTheme().BACKGROUND_COLOR }]}
      >
        <BaseNavigationContainer
          ref={navigatorRef}
          theme={theme}
          onStateChange={follow}
          onUnhandledAction={reportUnhandled}
        >
          <RootStack />
        </BaseNavigationContainer>
      </View>
    </ErrorBoundary>
  );
}

const styles = StyleSheet.create({ root: { height: '100%' } });
