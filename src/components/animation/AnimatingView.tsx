import { useState } from 'react';
import { Animated, StyleSheet } from 'react-native';
import { AnimatedView } from './AnimatedView';
import { useBackgroundColor, useFadeIn, useScale, useWidth } from './animationHooks';
import type { AnimatedViewProps } from './FinalStateView';
import { ANIMATION_TYPES, type AnimationConfig, type AnimationType } from './presets';

/**
 * Returns the animated value for this type of animation, with its configuration. The value is created
 * only once, so later changes of `fromValue` have no effect.
 */
function useAnimatedValue(configs: AnimationConfig[], type: AnimationType) {
  const config = configs.find(({ animationType }) => animationType === type);
  const [value] = useState(() => config && new Animated.Value(config.fromValue));
  return [value, config] as const;
}

export function AnimatingView({ configs, style, ...props }: AnimatedViewProps) {
  const animatedStyles = [
    useFadeIn(...useAnimatedValue(configs, ANIMATION_TYPES.FADE_IN)),
    useScale(...useAnimatedValue(configs, ANIMATION_TYPES.SCALE)),
    useWidth(...useAnimatedValue(configs, ANIMATION_TYPES.WIDTH)),
    useBackgroundColor(...useAnimatedValue(configs, ANIMATION_TYPES.BACKGROUND_COLOR)),
  ];
  return (
    <AnimatedView
      style={Object.assign({}, StyleSheet.flatten(style), ...animatedStyles)}
      {...props}
    />
  );
}
