import { useEffect, useState } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { Icon } from '../components/icons/Icon';
import { IconName } from '../components/icons/iconNames';
import { useFocus } from '../focus/FocusContext';
import { EventEmitter } from '../foundation/EventEmitter';
import { Styles } from '../foundation/theme/metrics';
import { useStore } from '../lib/store/useStore';
import { STACK_NAMES } from '../navigation/routes';
import { onPointerShown } from '../platform/webos';

export const MagicOverlayArrowDirections = {
  UP: 'up',
  RIGHT: 'right',
  DOWN: 'down',
  LEFT: 'left',
} as const;
type ArrowDirection =
  (typeof MagicOverlayArrowDirections)[keyof typeof MagicOverlayArrowDirections];

export const MagicRemoteArrowEvents = { ARROW_CLICK: 'magic-overlay-arrow-click' } as const;

/** Emits an event when the viewer clicks on one of the arrows of `MagicOverlay`. */
export const events = new EventEmitter<{
  [MagicRemoteArrowEvents.ARROW_CLICK]: { direction: ArrowDirection };
}>();

/**
 * Arrows at the edges of the screen, displayed while the viewer points with the remote, except in the
 * video player. A click on an arrow moves the focus in its direction.
 */
export function MagicOverlay() {
  const [isPointerShown, setIsPointerShown] = useState(false);
  const isPlayerShown = useStore(
    ({ currentRoute }) => currentRoute.currentRoute?.name === STACK_NAMES.VideoPlayer,
  );
  const { navigateByDirection } = useFocus();
  useEffect(() => onPointerShown(setIsPointerShown), []);
  if (!isPointerShown || isPlayerShown) return null;

  const { UP, RIGHT, DOWN, LEFT } = MagicOverlayArrowDirections;
  const arrows: [ArrowDirection, ViewStyle, ViewStyle | undefined][] = [
    [UP, styles.top, rotated('-90deg')],
    [RIGHT, styles.right, undefined],
    [DOWN, styles.bottom, rotated('90deg')],
    [LEFT, styles.left, { transform: [{ rotateY: '180deg' }] }],
  ];
  return arrows.map(([direction, position, rotation]) => (
    <View
      key={direction}
      style={[styles.arrow, position]}
      {...{
        onClick() {
          events.emit(MagicRemoteArrowEvents.ARROW_CLICK, { direction });
          navigateByDirection(direction);
        },
      }}
    >
      <Icon
        name={IconName.PLAY}
        width={Styles.ICON_SIZE_XLARGE}
        height={Styles.ICON_SIZE_XLARGE}
        style={rotation}
      />
    </View>
  ));
}

const rotated = (rotate: string): ViewStyle => ({ transform: [{ rotate }] });

const styles = StyleSheet.create({
  arrow: {
    position: 'absolute',
    zIndex: 99,
    alignItems: 'center',
    justifyContent: 'center',
    opacity: 0.5,
  },
  top: { top: 5, left: '40%', right: '40%' },
  bottom: { bottom: 5, left: '40%', right: '40%' },
  // Let clicks beside the icon reach the side menu, which this area covers.
  left: { left: 0, top: '40%', bottom: '40%', padding: 15, pointerEvents: 'box-none' },
  right: { right: 0, top: '40%', bottom: '40%', padding: 15, pointerEvents: 'box-none' },
});
