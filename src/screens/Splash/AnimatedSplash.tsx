import type { ViewStyle } from 'react-native';
import { Styles } from '../../foundation/theme/metrics';
import { type AnimationDocument, VectorAnimation } from '../../platform/VectorAnimation';
import builtIn from './animation.json';
import { notifySplashAnimationEnd } from './splashAnimation';

const animation: AnimationDocument = builtIn;

/** Time for which the last frame of the animation remains visible, in milliseconds. */
const LAST_FRAME_DURATION_MS = 500;

const hasOwnSize = animation.w && animation.h;
const size: ViewStyle = hasOwnSize
  ? { width: '100%', height: '100%' }
  : { width: 0.66 * Styles.DEVICE_WIDTH, height: 0.66 * Styles.DEVICE_HEIGHT };

export function AnimatedSplash({ duration }: { duration: number }) {
  if (!animation.fr) throw new Error('The splash animation has no frame rate');
  return (
    <VectorAnimation
      animation={animation}
      duration={duration}
      style={size}
      onEnd={() => setTimeout(notifySplashAnimationEnd, LAST_FRAME_DURATION_MS)}
    />
  );
}
