import { Animated } from 'react-native';

/** A view whose styles may hold animated values. */
export const AnimatedView = Animated.View;
/** @public A text of that kind. */
export const AnimatedText = Animated.Text;
