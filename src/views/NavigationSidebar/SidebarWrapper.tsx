import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { Logo } from '../../components/Logo';
import { FocusContainer } from '../../focus/FocusContainer';
import { FocusKeys, screenKeyOf } from '../../focus/focusKeys';
import { setFocus } from '../../focus/registry';
import { useIsScreenFocused } from '../../focus/useIsScreenFocused';
import { useRealmSettings } from '../../foundation/realm/SettingsContext';
import { isOverlayOpen } from '../../lib/store/overlay/isOverlayOpen';
import { useIsRTL } from '../../localisation/context';
import { getActiveSceneName } from '../../navigation/navigator';
import { ROUTE_NAMES, type StackName } from '../../navigation/routes';
import { isPlatformWebos, isWebBased } from '../../platform/detection';
import { FocusView } from '../../platform/FocusView';
import { HiddenFocus } from './HiddenFocus';
import { styles } from './styles';

export interface DrawerState {
  index: number;
  routes: readonly { key: string; name: string; params?: { section?: string } }[];
}

interface Props {
  stackName: StackName;
  initialExpandedState?: boolean;
  /** Stays open when the focus leaves. */
  keepOpen?: boolean;
  state: DrawerState;
  children(isExpanded: boolean, collapse: () => void): ReactNode;
}

/** The column of a side menu: narrow until the focus is in it. */
export function SidebarWrapper(props: Props) {
  const { stackName, initialExpandedState = false, keepOpen = false, state, children } = props;
  const [isExpanded, setIsExpanded] = useState(initialExpandedState);
  const isScreenFocused = useIsScreenFocused();
  const isRTL = useIsRTL();
  // The logo and the colours follow the realm.
  useRealmSettings();

  const collapse = () => setIsExpanded(false);
  const leaveForContent = () => {
    collapse();
    setFocus(screenKeyOf(getActiveSceneName() ?? ''));
  };
  const hasHiddenFocus = !isWebBased && state.routes[state.index]?.name !== ROUTE_NAMES.Search;
  return (
    <>
      {isExpanded && !keepOpen && (
        <View style={styles.overlay} {...(isPlatformWebos && { onMouseEnter: leaveForContent })} />
      )}
      <FocusContainer
        focusKey={`sidebar-${stackName}`}
        isFocusBoundary
        boundaryExcludedDirections={[isRTL ? 'left' : 'right']}
        // Where the set moves the focus, a menu that took it would draw it away from the content.
        shouldStealFocus={isWebBased && isExpanded && isScreenFocused && !isOverlayOpen()}
        onFocusInside={(key) => {
          if (isScreenFocused && key.startsWith(FocusKeys.SIDE_NAV_BAR)) setIsExpanded(true);
        }}
        onFocusChange={(hasFocusedChild) => {
          if (!hasFocusedChild && !keepOpen) collapse();
        }}
      >
        <FocusView
          trapFocusUp
          trapFocusDown
          trapFocusLeft={!isRTL}
          trapFocusRight={isRTL}
          style={[styles.sidebarWrapper, isExpanded && styles.sidebarWrapperExpanded]}
        >
          <View style={styles.logoContainer}>
            <Logo style={[styles.logo, isExpanded && styles.logoExpanded]} />
          </View>
          {hasHiddenFocus && <HiddenFocus />}
          {children(isExpanded, collapse)}
        </FocusView>
      </FocusContainer>
    </>
  );
}
