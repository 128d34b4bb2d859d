import { useState } from 'react';
import { Animated, StyleSheet } from 'react-native';
import { AnimatedView } from './AnimatedView';
import { useBackgroundColor, useFadeIn, useScale, useWidth } from './animationHooks';
import type { AnimatedViewProps } from './FinalStateView';
import { ANIMATION_TYPES, type AnimationConfig, type AnimationType } from './presets';

/** The value lasts as long as the view; only the configuration of the first drawing sets it. */
function useAnimated(configs: AnimationConfig[], type: AnimationType) {
  const config = configs.find(({ animationType }) => animationType === type);
  const [value] = useState(() => config && new Animated.Value(config.fromValue));
  return [value, config] as const;
}

/** A view on its way to where its animations end. */
export function AnimatingView({ configs, style, ...props }: AnimatedViewProps) {
  const fragments = [
    useFadeIn(...useAnimated(configs, ANIMATION_TYPES.FADE_IN)),
    useScale(...useAnimated(configs, ANIMATION_TYPES.SCALE)),
    useWidth(...useAnimated(configs, ANIMATION_TYPES.WIDTH)),
    useBackgroundColor(...useAnimated(configs, ANIMATION_TYPES.BACKGROUND_COLOR)),
  ];
  return (
    <AnimatedView style={Object.assign({}, StyleSheet.flatten(style), ...fragments)} {...props} />
  );
}
