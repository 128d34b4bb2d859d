import { NavigationContext } from '@react-navigation/native';
import {
  type ReactNode,
  useCallback,
  useContext,
  useEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import { View } from 'react-native';
import { Logo } from '../../components/Logo';
import { FocusContainer } from '../../focus/FocusContainer';
import { FocusKeys, screenKeyOf } from '../../focus/focusKeys';
import { setFocus } from '../../focus/registry';
import { useIsScreenFocused } from '../../focus/useIsScreenFocused';
import { useRealmSettings } from '../../foundation/realm/SettingsContext';
import { $fade } from '../../foundation/theme/colors';
import { Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import { isOverlayOpen } from '../../lib/store/overlay/isOverlayOpen';
import { useIsRTL } from '../../localisation/context';
import { getActiveSceneName } from '../../navigation/navigator';
import type { StackName } from '../../navigation/routes';
import { isWebBased } from '../../platform/detection';
import { FocusView } from '../../platform/FocusView';
import { Gradient } from '../../platform/Gradient';
import { RevealView } from '../../platform/RevealView';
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
  /** Where the way into the menu leads. */
  entrance?: View | null;
  onOpen?(): void;
  onClose?(): void;
  /** Is given what a press on a tab calls first. */
  children(leave: () => void): ReactNode;
}

/**
 * The column of a side menu, narrow until the focus is in it. Its content is always drawn whole and
 * only uncovered, so that the menu opens in the frame of the key press.
 */
export function SidebarWrapper(props: Props) {
  const { stackName, initialExpandedState = false, keepOpen = false, children } = props;
  const { entrance, onOpen, onClose } = props;
  const [isExpanded, setIsExpanded] = useState(initialExpandedState);
  const screen = useContext(NavigationContext);
  const isScreenFocused = useIsScreenFocused();
  const isRTL = useIsRTL();
  // The logo and the colours follow the realm.
  useRealmSettings();

  // The focus may be in the menu before its screen is in front.
  const isEntered = useRef(false);
  useEffect(() => {
    if (isScreenFocused && isEntered.current) setIsExpanded(true);
  }, [isScreenFocused]);
  useEffect(() => {
    if (isExpanded) onOpen?.();
  }, [isExpanded, onOpen]);
  const collapse = useCallback(() => {
    setIsExpanded(false);
    onClose?.();
  }, [onClose]);
  // A tab was pressed: the focus waits outside for what it leads to, not in the closed menu.
  const leave = useCallback(() => {
    collapse();
    setFocus(FocusKeys.HIDDEN_FORCE_FOCUS);
  }, [collapse]);
  const content = useMemo(() => children(leave), [children, leave]);
  const leaveForContent = () => {
    collapse();
    setFocus(screenKeyOf(getActiveSceneName() ?? ''));
  };
  return (
    <>
      {!keepOpen && (
        <FocusView
          style={[styles.overlay, isExpanded && styles.overlayShown]}
          onPoint={leaveForContent}
        >
          {shade}
        </FocusView>
      )}
      <FocusContainer
        focusKey={`sidebar-${stackName}`}
        isFocusBoundary
        boundaryExcludedDirections={[isRTL ? 'left' : 'right']}
        // Where the set moves the focus, a menu that took it would draw it away from the content.
        shouldStealFocus={
          isWebBased && isExpanded && !keepOpen && isScreenFocused && !isOverlayOpen()
        }
        onFocusInside={(key) => {
          isEntered.current = key.startsWith(FocusKeys.SIDE_NAV_BAR);
          // The menu may not be drawn as being in front yet.
          if (isEntered.current && screen?.isFocused() !== false) setIsExpanded(true);
        }}
        onFocusChange={(hasFocusedChild) => {
          isEntered.current &&= hasFocusedChild;
          if (!hasFocusedChild && !keepOpen) collapse();
        }}
      >
        <FocusView
          trapFocusUp
          trapFocusDown
          trapFocusLeft={!isRTL}
          trapFocusRight={isRTL}
          style={styles.frame}
        >
          <RevealView
            width={Styles.SIDEBAR_EXPANDED}
            visibleWidth={isExpanded ? undefined : Styles.SIDEBAR_COLLAPSED + 1}
            style={styles.sidebarWrapper}
          >
            <View style={[styles.logoContainer, !isExpanded && (isRTL ? smallRight : smallLeft)]}>
              {logo}
            </View>
            <HiddenFocus entrance={entrance} />
            {content}
          </RevealView>
        </FocusView>
      </FocusContainer>
    </>
  );
}

// The same elements at each drawing, so that they are not drawn again.
const logo = <Logo style={styles.logo} />;

const background = getTheme().BACKGROUND_COLOR;
const shade = (
  <Gradient to="end" colors={[background, $fade(background, 1)]} style={styles.shade} />
);

/** In the middle of the closed menu. */
const aside = (Styles.SIDEBAR_EXPANDED - Styles.SIDEBAR_COLLAPSED) / 2;
const smallLeft = { transform: [{ translateX: -aside }, { scale: 0.5 }] };
const smallRight = { transform: [{ translateX: aside }, { scale: 0.5 }] };
