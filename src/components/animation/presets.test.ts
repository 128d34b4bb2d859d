import { Easing } from 'react-native';
import { expect, test } from 'vitest';
import {
  getBackgroundColorConfig,
  getFadeInConfig,
  getOverrideOrDefaultVal,
  getScaleConfig,
  getWidthConfig,
} from './presets';

test.each([
  ['0', { it: 0 }, 0],
  ['false', { it: false }, false],
  ['null', { it: null }, null],
  ['an empty string', { it: '' }, ''],
  ['undefined', { it: undefined }, 'default'],
  ['NaN', { it: Number.NaN }, 'default'],
  ['inherited', Object.create({ it: 1 }), 'default'],
  ['missing', undefined, 'default'],
])(
  'the result is the override, or the default value, if the override is %s',
  (_, overrides, value) => {
    expect(getOverrideOrDefaultVal<unknown>(overrides, 'it', 'default')).toBe(value);
  },
);

const timing = {
  toValue: 1,
  fromValue: 0,
  duration: 500,
  useNativeDriver: false,
  easing: Easing.linear,
};

test.each([
  [getFadeInConfig, { ...timing, animationType: 0, hidden: false }],
  [getScaleConfig, { ...timing, animationType: 1, inputRange: [0, 1], outputRange: [1, 1.05] }],
  [
    getWidthConfig,
    {
      ...timing,
      animationType: 2,
      hidden: false,
      callback: expect.any(Function),
      inputRange: [0, 1],
      outputRange: ['0%', '100%'],
      extrapolate: 'clamp',
    },
  ],
  [
    getBackgroundColorConfig,
    {
      ...timing,
      animationType: 3,
      inputRange: [0, 1],
      outputRange: ['0%', '100%'],
      extrapolate: 'clamp',
    },
  ],
])(
  'a configuration applies the overrides of its own fields and ignores others',
  (getConfig, usual) => {
    expect(getConfig()).toEqual(usual);
    expect(getConfig({ toValue: 0, duration: undefined, testID: 'card' })).toEqual({
      ...usual,
      toValue: 0,
    });
  },
);
