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
import { arrive } from './registry';
import { useIsScreenFocused } from './useIsScreenFocused';

interface Props {
  /** The name of its route. */
  screenName: RouteName;
  /** Shown beside the closed side menu. */
  hasSidebar?: boolean;
  /** Shown beside the menu of the account, which is always open. */
  isAccountScreen?: boolean;
  /** The focus that comes in goes where it was. */
  autoFocus?: boolean;
  /** What the focus comes to first, when that is not the first control. */
  preferredChildFocusKey?: string;
  /** Without the focus in a group of its own. */
  focusable?: boolean;
  testID?: string;
  children?: ReactNode;
}

/** What a screen's content can ask about it. */
export const ScreenContainerContext = createContext<{ hasSidebar: boolean | null }>({
  hasSidebar: null,
});

const useSides = () => (useIsRTL() ? (['right', 'left'] as const) : (['left', 'right'] as const));
const trapOn = (side: 'left' | 'right'): FocusTraps =>
  side === 'left' ? { trapFocusLeft: true } : { trapFocusRight: true };

/** Keeps the focus from leaving a view where the reading ends. */
export function useTrapFocusForwardProps(): FocusTraps {
  const [, far] = useSides();
  return trapOn(far);
}

/** Around everything that a screen shows: its size, its focus, and what stands in when it fails. */
export function ScreenContainer(props: Props) {
  const { screenName, hasSidebar = false, isAccountScreen = false, children, testID } = props;
  const { autoFocus = true, focusable = true } = props;
  const [near, far] = useSides();
  const hasMenu = hasSidebar || isAccountScreen;
  const isInFront = useIsScreenFocused();
  // All that it shows may have been there before, behind another screen.
  useEffect(() => {
    if (isInFront) arrive();
  }, [isInFront]);
  const size = hasSidebar
    ? styles.besideMenu
    : isAccountScreen
      ? styles.besideAccount
      : styles.full;

  const view = (
    <FocusView
      trapFocusUp={!(isPlatformTvos && screenName === ROUTE_NAMES.Search)}
      trapFocusDown
      {...trapOn(far)}
      {...(!hasMenu && trapOn(near))}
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
          boundaryExcludedDirections={hasMenu ? [near] : []}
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
