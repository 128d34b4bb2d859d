import equal from 'fast-deep-equal/es6/react';
import { memo, type ReactNode, useState } from 'react';
import { Animated, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { AnimatedView } from './AnimatedView';
import { useBackgroundColor, useFadeIn, useScale, useWidth } from './drivers';
import { ANIMATION_TYPES, type AnimationConfig, type AnimationType } from './presets';
import { shouldAnimate } from './switches';

export const ANIMATION_COMPONENT_TYPES = { TEXT: 0, VIEW: 1 } as const;

interface Props {
  /** At most one a type. */
  configs: AnimationConfig[];
  type?: (typeof ANIMATION_COMPONENT_TYPES)[keyof typeof ANIMATION_COMPONENT_TYPES];
  /** Whether a slow set may draw the end at once. */
  canBeDegraded?: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  children?: ReactNode;
}

type Drawn = Pick<Props, 'configs' | 'style' | 'testID' | 'children'>;

const isOfType = (type: AnimationType) => (config: AnimationConfig) =>
  config.animationType === type;

function useAnimated(configs: AnimationConfig[], type: AnimationType) {
  const config = configs.find(isOfType(type));
  const [value] = useState(() => config && new Animated.Value(config.fromValue));
  return [value, config] as const;
}

function Moving({ configs, style, ...props }: Drawn) {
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

/** How each animation looks once it has ended. */
const ends: Record<AnimationType, (config: AnimationConfig) => object> = {
  [ANIMATION_TYPES.FADE_IN]: ({ hidden, fromValue, toValue }) => ({
    opacity: hidden ? fromValue : toValue,
  }),
  [ANIMATION_TYPES.SCALE]: ({ toValue, outputRange = [] }) => ({
    transform: [{ scale: outputRange[toValue === 0 ? 0 : 1] }],
  }),
  [ANIMATION_TYPES.WIDTH]: ({ toValue, outputRange = [] }) => ({
    width: outputRange[toValue === 0 ? 0 : 1],
  }),
  [ANIMATION_TYPES.BACKGROUND_COLOR]: ({ toValue, outputRange = [] }) => ({
    backgroundColor: outputRange[toValue === 1 ? 1 : 0],
  }),
};

function Ended({ configs, style, ...props }: Drawn) {
  const fragments = configs.map((config) => ends[config.animationType](config));
  return <View style={[style, ...fragments]} {...props} />;
}

/** A view that is animated where the set is fast enough, and drawn as it ends where not. */
export const Animation = memo(function Animation(props: Props) {
  const { type = ANIMATION_COMPONENT_TYPES.VIEW, canBeDegraded = true, ...drawn } = props;
  if (type !== ANIMATION_COMPONENT_TYPES.VIEW) return null;
  return shouldAnimate || !canBeDegraded ? <Moving {...drawn} /> : <Ended {...drawn} />;
  // Wrappers make an equal list of configurations at every drawing.
}, equal);
