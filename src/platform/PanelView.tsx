import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { DialogView } from './DialogView';
import { textDirection } from './textDirection';

export const PANEL_ANIMATION_MS = 400;

interface Props {
  isOpen: boolean;
  /**
   * Whether the panel slides in from the side, instead of only fading in. The side is the right one, or
   * the left one in right-to-left languages.
   */
  isSliding: boolean;
  /** Name of the panel for screen readers. Needed only if the panel has no heading. */
  label?: string;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/**
 * A modal panel that is animated when it mounts, and again when `isOpen` becomes false. The animation
 * runs on the GPU, without further renders.
 */
export const PanelView = ({ isOpen, isSliding, label, style, children }: Props) => (
  <DialogView
    aria-modal={isOpen}
    accessibilityLabel={label}
    style={[style, styles.moving, styles[getAnimation(isOpen, isSliding)]]}
  >
    {children}
  </DialogView>
);

const getAnimation = (isOpen: boolean, isSliding: boolean) =>
  isOpen ? (isSliding ? 'slidingIn' : 'fadingIn') : isSliding ? 'slidingOut' : 'fadingOut';

const visible = { opacity: 1, transform: 'translateX(0)' };
const hidden = { opacity: 0, transform: 'translateX(0)' };
const offScreen = {
  opacity: 0,
  transform: `translateX(${textDirection.isRightToLeft ? -100 : 100}%)`,
};

const styles = StyleSheet.create({
  moving: {
    animationDuration: `${PANEL_ANIMATION_MS}ms`,
    animationTimingFunction: 'cubic-bezier(0.2, 0.8, 0.3, 1)',
    animationFillMode: 'both',
  } as ViewStyle,
  slidingIn: { animationKeyframes: { from: offScreen, to: visible } } as ViewStyle,
  slidingOut: { animationKeyframes: { from: visible, to: offScreen } } as ViewStyle,
  fadingIn: { animationKeyframes: { from: hidden, to: visible } } as ViewStyle,
  fadingOut: { animationKeyframes: { from: visible, to: hidden } } as ViewStyle,
});
