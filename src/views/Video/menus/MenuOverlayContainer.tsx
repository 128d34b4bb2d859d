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
  /** Without one it lies over the whole picture, with what it holds in the middle. */
  width?: number;
  /** The key of the text that names it, where no title in it does. */
  label?: string;
  children: ReactNode;
}

/** A panel beside the video. It has the remote until the back key closes it. */
export function MenuOverlayContainer(props: Props) {
  const { isMenuVisible, closeMenu, width, label, children } = props;
  const { translate } = useTranslate();
  const close = useEffectEvent(() => {
    closeMenu();
    return true;
  });
  // Until it has gone: an impatient second press must not leave the video.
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
