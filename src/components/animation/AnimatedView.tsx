import { Animated } from 'react-native';

/** A view and a text whose styles may hold animated values. */
export const AnimatedView = Animated.View;
export const AnimatedText = Animated.Text;
