import { Animated } from 'react-native';

/** A view whose styles can contain `Animated` values. */
export const AnimatedView = Animated.View;
/** A text whose styles can contain `Animated` values. @public */
export const AnimatedText = Animated.Text;
