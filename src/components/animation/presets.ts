import { Easing, type EasingFunction } from 'react-native';
import { SCALE_SIZE } from '../../focus/focusKeys';
import type { ValueOf } from '../../foundation/stringEnum';
import { noop } from '../../foundation/values';

export const ANIMATION_TYPES = { FADE_IN: 0, SCALE: 1, WIDTH: 2, BACKGROUND_COLOR: 3 } as const;
export type AnimationType = ValueOf<typeof ANIMATION_TYPES>;

interface Timing {
  toValue: number;
  fromValue: number;
  /** Duration of the animation, in milliseconds. */
  duration: number;
  useNativeDriver: boolean;
  easing: EasingFunction;
}

interface Range {
  inputRange: number[];
  /** Numbers, percentages or colours that the values of `inputRange` are mapped to. */
  outputRange: number[] | string[];
  extrapolate: 'extend' | 'identity' | 'clamp' | undefined;
}

export interface AnimationConfig extends Timing, Partial<Range> {
  animationType: AnimationType;
  hidden?: boolean;
  callback?: () => void;
}

/** Returns the value of `key` in `overrides`, or the default value if it is missing or `NaN`. */
export function getOverrideOrDefaultVal<Value>(
  overrides: object | null | undefined,
  key: string,
  defaultValue: Value,
): Value {
  if (!overrides || !key || !Object.hasOwn(overrides, key)) return defaultValue;
  const value = (overrides as Record<string, Value>)[key];
  return value === undefined || Number.isNaN(value) ? defaultValue : (value as Value);
}

const timing: Timing = {
  toValue: 1,
  fromValue: 0,
  duration: 500,
  useNativeDriver: false,
  easing: Easing.linear,
};
const range: Range = {
  inputRange: [0, 1],
  outputRange: ['0%', '100%'],
  extrapolate: undefined,
};

/**
 * Creates a function that returns the configuration of an animation. The arguments of the created
 * function replace default values, such as `duration`.
 */
const createPreset =
  (animationType: AnimationType, defaults: Partial<AnimationConfig>) =>
  (overrides?: object): AnimationConfig => {
    const entries = Object.entries({ ...timing, ...defaults }).map(([key, value]) => [
      key,
      getOverrideOrDefaultVal<unknown>(overrides, key, value),
    ]);
    return { ...Object.fromEntries(entries), animationType };
  };

export const getFadeInConfig = createPreset(ANIMATION_TYPES.FADE_IN, { hidden: false });
export const getScaleConfig = createPreset(ANIMATION_TYPES.SCALE, {
  ...range,
  outputRange: [1, SCALE_SIZE],
});
export const getWidthConfig = createPreset(ANIMATION_TYPES.WIDTH, {
  ...range,
  extrapolate: 'clamp',
  hidden: false,
  callback: noop,
});
/**
 * Returns the configuration of an animation between two background colours, which have to be passed as
 * `outputRange`.
 * @public
 */
export const getBackgroundColorConfig = createPreset(ANIMATION_TYPES.BACKGROUND_COLOR, {
  ...range,
  extrapolate: 'clamp',
});
