import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { StyleSheet } from 'react-native';
import { FocusContainer } from '../../../focus/FocusContainer';
import { Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { useTranslate } from '../../../localisation/context';
import { FocusView } from '../../../platform/FocusView';
import { PanelView } from '../../../platform/PanelView';
import { onBackKey } from '../../../platform/remote';

export interface MenuOverlayProps {
  isMenuVisible: boolean;
  closeMenu(): void;
}

interface Props extends MenuOverlayProps {
  /**
   * Width of the panel in pixels. Without a width, the panel covers the screen and centres its content.
   */
  width?: number;
  /** Label key of the panel's name for screen readers. Needed only if the panel has no heading. */
  label?: string;
  children: ReactNode;
}

/** A panel over the video. It keeps the focus while it is open, and the back key closes it. */
export function MenuOverlayContainer(props: Props) {
  const { isMenuVisible, closeMenu, width, label, children } = props;
  const { translate } = useTranslate();
  const close = useEffectEvent(() => {
    closeMenu();
    return true;
  });
  // Handle the back key until the panel's closing animation is over. Otherwise, a second press would
  // also close the player.
  useEffect(() => onBackKey(() => close()), []);
  return (
    <PanelView
      isOpen={isMenuVisible}
      isSliding={width !== undefined}
      label={label && translate(label)}
      style={[
        styles.panel,
        width === undefined
          ? [styles.whole, { backgroundColor: getTheme().BLACK_TRANSLUCENT }]
          : { width, backgroundColor: getTheme().OVERLAY_BACKGROUND_COLOR },
      ]}
    >
      <FocusContainer focusKey="PLAYER_MENU" isFocusBoundary focusable={isMenuVisible}>
        <FocusView trapFocusUp trapFocusDown trapFocusLeft trapFocusRight>
          {children}
        </FocusView>
      </FocusContainer>
    </PanelView>
  );
}

const styles = StyleSheet.create({
  panel: { position: 'absolute', insetInlineEnd: 0, height: Styles.DEVICE_HEIGHT },
  whole: { width: Styles.DEVICE_WIDTH, alignItems: 'center', justifyContent: 'center' },
});
