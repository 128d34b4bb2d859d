import { memo, type ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { Animation } from './Animation';
import { type AnimationConfig, getFadeInConfig, getScaleConfig } from './presets';

export interface AnimationProps extends Partial<Omit<AnimationConfig, 'animationType'>> {
  style?: StyleProp<ViewStyle>;
  testID?: string;
  children?: ReactNode;
}

export const getViewProps = ({ style, testID, children }: AnimationProps) => ({
  style,
  testID,
  children,
});

export const BaseAnimateFadeIn = (props: AnimationProps) => (
  <Animation configs={[getFadeInConfig(props)]} {...getViewProps(props)} />
);

export const AnimateFadeIn = memo(BaseAnimateFadeIn);
export const AnimateScale = memo((props: AnimationProps) => (
  <Animation configs={[getScaleConfig(props)]} {...getViewProps(props)} />
));
