import { memo, type ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { Animation } from './Animation';
import { type AnimationConfig, getFadeInConfig, getScaleConfig, getWidthConfig } from './presets';

interface Props extends Partial<Omit<AnimationConfig, 'animationType'>> {
  style?: StyleProp<ViewStyle>;
  testID?: string;
  children?: ReactNode;
}

const viewOf = ({ style, testID, children }: Props) => ({ style, testID, children });

export const BaseAnimateFadeIn = (props: Props) => (
  <Animation configs={[getFadeInConfig(props)]} {...viewOf(props)} />
);
export const BaseAnimateWidth = (props: Props) => (
  <Animation configs={[getWidthConfig(props)]} canBeDegraded={false} {...viewOf(props)} />
);

export const AnimateFadeIn = memo(BaseAnimateFadeIn);
export const AnimateWidth = memo(BaseAnimateWidth);
export const AnimateScale = memo((props: Props) => (
  <Animation configs={[getScaleConfig(props)]} {...viewOf(props)} />
));
