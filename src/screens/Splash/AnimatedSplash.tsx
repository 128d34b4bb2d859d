import type { ViewStyle } from 'react-native';
import { Styles } from '../../foundation/theme/metrics';
import { type AnimationDocument, VectorAnimation } from '../../platform/VectorAnimation';
import builtIn from './animation.json';
import { announceEnd } from './splashAnimation';

const animation: AnimationDocument = builtIn;

/** How long the last picture stays. */
const REST = 500;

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
      onEnd={() => setTimeout(announceEnd, REST)}
    />
  );
}
