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
  /** Whether the menu stays open when the focus leaves it. */
  keepOpen?: boolean;
  /** The tab that gets the focus when the viewer enters the menu. */
  entryTab?: View | null;
  onOpen?(): void;
  onClose?(): void;
  /** Returns the content of the menu. A pressed tab has to call `leave` before it opens a screen. */
  children(leave: () => void): ReactNode;
}

/** The column of a side menu. It is narrow until it gets the focus. */
export function SidebarWrapper(props: Props) {
  const { stackName, initialExpandedState = false, keepOpen = false, children } = props;
  const { entryTab, onOpen, onClose } = props;
  const [isExpanded, setIsExpanded] = useState(initialExpandedState);
  const screen = useContext(NavigationContext);
  const isScreenFocused = useIsScreenFocused();
  const isRTL = useIsRTL();
  // Subscribe to the realm settings, so that a change renders this component again.
  useRealmSettings();

  const hasFocus = useRef(false);
  // If the menu has the focus already when its screen becomes the current one, open the menu.
  useEffect(() => {
    if (isScreenFocused && hasFocus.current) setIsExpanded(true);
  }, [isScreenFocused]);
  useEffect(() => {
    if (isExpanded) onOpen?.();
  }, [isExpanded, onOpen]);
  const collapse = useCallback(() => {
    setIsExpanded(false);
    onClose?.();
  }, [onClose]);
  // Closes the menu after a press on a tab. A hidden control keeps the focus until the new screen has
  // loaded.
  const leave = useCallback(() => {
    collapse();
    setFocus(FocusKeys.HIDDEN_FORCE_FOCUS);
  }, [collapse]);
  const content = useMemo(() => children(leave), [children, leave]);
  const focusContent = () => {
    collapse();
    setFocus(screenKeyOf(getActiveSceneName() ?? ''));
  };
  return (
    <>
      {!keepOpen && (
        <FocusView
          style={[styles.overlay, isExpanded && styles.overlayShown]}
          onPoint={focusContent}
        >
          {shade}
        </FocusView>
      )}
      <FocusContainer
        focusKey={`sidebar-${stackName}`}
        isFocusBoundary
        boundaryExcludedDirections={[isRTL ? 'left' : 'right']}
        // Take the focus only where the client runs in a device's browser: native platforms move the
        // focus themselves.
        shouldStealFocus={
          isWebBased && isExpanded && !keepOpen && isScreenFocused && !isOverlayOpen()
        }
        onFocusInside={(key) => {
          hasFocus.current = key.startsWith(FocusKeys.SIDE_NAV_BAR);
          // Read the current screen from the navigator, because `isScreenFocused` may not be up to date
          // yet.
          if (hasFocus.current && screen?.isFocused() !== false) setIsExpanded(true);
        }}
        onFocusChange={(hasFocusedChild) => {
          hasFocus.current &&= hasFocusedChild;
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
            // Cut off the content of the closed menu instead of making the menu narrower: a new layout
            // of the content would delay the opening.
            width={Styles.SIDEBAR_EXPANDED}
            visibleWidth={isExpanded ? undefined : Styles.SIDEBAR_COLLAPSED + 1}
            style={styles.sidebarWrapper}
          >
            <View style={[styles.logoContainer, !isExpanded && (isRTL ? smallRight : smallLeft)]}>
              {logo}
            </View>
            <HiddenFocus entryTab={entryTab} />
            {content}
          </RevealView>
        </FocusView>
      </FocusContainer>
    </>
  );
}

// Create the logo and the shade only once, so that they aren't rendered again together with the menu.
const logo = <Logo style={styles.logo} />;

const background = getTheme().BACKGROUND_COLOR;
const shade = (
  <Gradient to="end" colors={[background, $fade(background, 1)]} style={styles.shade} />
);

/** Distance by which the logo moves when the menu closes, in pixels, so that it stays centred. */
const LOGO_OFFSET = (Styles.SIDEBAR_EXPANDED - Styles.SIDEBAR_COLLAPSED) / 2;
const smallLeft = { transform: [{ translateX: -LOGO_OFFSET }, { scale: 0.5 }] };
const smallRight = { transform: [{ translateX: LOGO_OFFSET }, { scale: 0.5 }] };
