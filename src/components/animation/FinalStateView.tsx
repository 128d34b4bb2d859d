import { View, type ViewProps } from 'react-native';
import { ANIMATION_TYPES, type AnimationConfig, type AnimationType } from './presets';

export interface AnimatedViewProps extends ViewProps {
  /** At most one a type. */
  configs: AnimationConfig[];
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

/** A view as its animations leave it. */
export function FinalStateView({ configs, style, ...props }: AnimatedViewProps) {
  const fragments = configs.map((config) => ends[config.animationType](config));
  return <View style={[style, ...fragments]} {...props} />;
}
