import { createContext, type ReactNode, useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { Styles } from '../foundation/theme/metrics';
import { useIsRTL } from '../localisation/context';
import { ROUTE_NAMES, type RouteName } from '../navigation/routes';
import { isPlatformTvos } from '../platform/detection';
import { type FocusTraps, FocusView } from '../platform/FocusView';
import { ErrorBoundary } from './ErrorBoundary';
import { FocusContainer } from './FocusContainer';
import { screenKeyOf } from './focusKeys';
import { focusPendingScreen } from './registry';
import { useIsScreenFocused } from './useIsScreenFocused';

interface Props {
  screenName: RouteName;
  /** Whether the screen is displayed beside the collapsed side menu. */
  hasSidebar?: boolean;
  /** Whether the screen is displayed beside the account menu, which is always open. */
  isAccountScreen?: boolean;
  /**
   * Whether the last focused control of the screen gets the focus when an arrow key leads into the
   * screen.
   */
  autoFocus?: boolean;
  /**
   * Key of the control or group that gets the focus first, if that isn't the first one on the screen.
   */
  preferredChildFocusKey?: string;
  /** Whether the screen is a focus group, so that other components can focus it by its key. */
  focusable?: boolean;
  testID?: string;
  children?: ReactNode;
}

/**
 * Whether the screen around a component is displayed beside the side menu. `hasSidebar` is null outside
 * of focusable screens.
 */
export const ScreenContainerContext = createContext<{ hasSidebar: boolean | null }>({
  hasSidebar: null,
});

const useReadingSides = () =>
  useIsRTL() ? (['right', 'left'] as const) : (['left', 'right'] as const);
const trapOn = (side: 'left' | 'right'): FocusTraps =>
  side === 'left' ? { trapFocusLeft: true } : { trapFocusRight: true };

/**
 * Returns props that keep the focus from leaving a view on the right, or on the left in right-to-left
 * languages.
 */
export function useTrapFocusForwardProps(): FocusTraps {
  const [, endSide] = useReadingSides();
  return trapOn(endSide);
}

/**
 * The outermost view of a screen. It sets the size, keeps arrow keys from leaving the screen except
 * towards a menu, and displays an error if the screen fails to render.
 */
export function ScreenContainer(props: Props) {
  const { screenName, hasSidebar = false, isAccountScreen = false, children, testID } = props;
  const { autoFocus = true, focusable = true } = props;
  const [startSide, endSide] = useReadingSides();
  const hasMenu = hasSidebar || isAccountScreen;
  const isScreenFocused = useIsScreenFocused();
  // Focus the screen if `setFocus` was called for it before it could have the focus.
  useEffect(() => {
    if (isScreenFocused) focusPendingScreen();
  }, [isScreenFocused]);
  const size = hasSidebar
    ? styles.besideMenu
    : isAccountScreen
      ? styles.besideAccount
      : styles.full;

  const view = (
    <FocusView
      trapFocusUp={!(isPlatformTvos && screenName === ROUTE_NAMES.Search)}
      trapFocusDown
      {...trapOn(endSide)}
      {...(!hasMenu && trapOn(startSide))}
      autoFocus={autoFocus}
      style={size}
      testID={testID}
    >
      {children}
    </FocusView>
  );
  return (
    <ErrorBoundary>
      {focusable ? (
        <FocusContainer
          focusKey={screenKeyOf(screenName)}
          preferredChildFocusKey={props.preferredChildFocusKey}
          isFocusBoundary
          boundaryExcludedDirections={hasMenu ? [startSide] : []}
          webStyles={size}
        >
          <ScreenContainerContext value={{ hasSidebar }}>{view}</ScreenContainerContext>
        </FocusContainer>
      ) : (
        view
      )}
    </ErrorBoundary>
  );
}

const { DEVICE_WIDTH: width, DEVICE_HEIGHT: height } = Styles;
const styles = StyleSheet.create({
  full: { height, width },
  besideMenu: { height, width: width - Styles.SIDEBAR_COLLAPSED },
  besideAccount: { height, width: width - Styles.SIDEBAR_EXPANDED },
});
