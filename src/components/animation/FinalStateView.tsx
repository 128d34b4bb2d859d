import { View, type ViewProps } from 'react-native';
import { ANIMATION_TYPES, type AnimationConfig, type AnimationType } from './presets';

export interface AnimatedViewProps extends ViewProps {
  /** Animations of this view, at most one of each type. */
  configs: AnimationConfig[];
}

/** The style that a view has at the end of each type of animation. */
const finalStyles: Record<AnimationType, (config: AnimationConfig) => object> = {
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

/** A view that is rendered directly in the final state of its animations. */
export function FinalStateView({ configs, style, ...props }: AnimatedViewProps) {
  const animatedStyles = configs.map((config) => finalStyles[config.animationType](config));
  return <View style={[style, ...animatedStyles]} {...props} />;
}
