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

/** Whether this device reports when it loses its network connection. */
const isDisconnectionReported = isFiretv() || (isWebBased && !isTizen());

/** Shows a message when the device has lost its network connection, except over the player. */
function useOfflineOverlay() {
  const { hasAppJustBecomeDisconnected } = useAppLifecycleMonitors();
  const isDue = isDisconnectionReported && hasAppJustBecomeDisconnected;
  useEffect(() => {
    // Don't cover the player with the offline message: the player shows its own once it has no more
    // data to play.
    if (!isDue || isVideoPlayerScreen(getActiveSceneName() ?? '')) return;
    const payload = {
      code: ERROR_CODES.OFFLINE,
      goBackButton: false,
      focusKeyOnClose: currentFocusKeyRef.current,
    };
    getStore()?.dispatch(OverlayActions.loadOverlay({ route: Overlays.Error, payload }));
  }, [isDue]);
}

/**
 * Logs navigation actions that no navigator has handled. Ignores `GO_BACK`, because going back from the
 * first screen isn't an error.
 */
function logUnhandledAction({ type, payload }: NavigationAction) {
  if (type !== 'GO_BACK') console.warn(`No navigator has handled the action ${type}`, payload);
}

interface Props {
  onNavigationStateChange?: (state: NavigationState | undefined) => void;
}

/**
 * The root navigator with all screens. Also handles lost network connections, and the back key if no
 * screen has handled it.
 */
export function AppContainer(props: Props) {
  const direction = useIsRTL() ? 'rtl' : 'ltr';
  const applyAccountLanguage = useAccountLanguage();
  useOfflineOverlay();
  useDefaultPlatformEventReactions();
  useEffect(() => onUnclaimedBackKey(handleBackPress), []);

  function handleStateChange(state: NavigationState | undefined) {
    onNavigationStateChange(state);
    props.onNavigationStateChange?.(state);
    if (state) getStore()?.dispatch(CurrentRouteActions.setCurrentRoute(getCurrentRoute(state)));
    applyAccountLanguage();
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
          onStateChange={handleStateChange}
          onUnhandledAction={logUnhandledAction}
        >
          <RootStack />
        </BaseNavigationContainer>
      </View>
    </ErrorBoundary>
  );
}

const styles = StyleSheet.create({ root: { height: '100%' } });
