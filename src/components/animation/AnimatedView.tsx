import { Animated } from 'react-native';

/** A view whose styles can contain `Animated` values. */
export const AnimatedView = Animated.View;
/** @public A text whose styles can contain `Animated` values. */
export const AnimatedText = Animated.Text;
