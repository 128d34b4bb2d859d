import { useEffect } from 'react';
import { Animated } from 'react-native';
import type { AnimationConfig } from './presets';

type Value = Animated.Value | undefined;
type Config = AnimationConfig | undefined;

/** Animates the value when its configuration changes. */
function useTiming(value: Value, config: Config, more: Partial<Animated.TimingAnimationConfig>) {
  const { toValue = 1, duration, useNativeDriver = false } = { ...config, ...more };
  // biome-ignore lint/correctness/useExhaustiveDependencies: all values used here come from the configuration
  useEffect(() => {
    if (value && config) {
      Animated.timing(value, { ...more, toValue, duration, useNativeDriver }).start();
    }
  }, [value, config]);
}

const interpolate = (value: Animated.Value, config: AnimationConfig) => {
  const { inputRange = [0, 1], outputRange = [0, 1], extrapolate } = config;
  return value.interpolate({ inputRange, outputRange, extrapolate });
};

export function useFadeIn(value: Value, config: Config) {
  useTiming(value, config, config?.hidden ? { toValue: 0 } : {});
  return value && config ? { opacity: value } : {};
}

export function useScale(value: Value, config: Config) {
  useTiming(value, config, { easing: config?.easing });
  return value && config ? { transform: [{ scale: interpolate(value, config) }] } : {};
}

export function useBackgroundColor(value: Value, config: Config) {
  useTiming(value, config, { easing: config?.easing });
  return value && config ? { backgroundColor: interpolate(value, config) } : {};
}

export function useWidth(value: Value, config: Config) {
  useEffect(() => {
    if (!value || !config) return;
    const { hidden, fromValue, toValue, duration, useNativeDriver, callback } = config;
    if (hidden) {
      value.setValue(fromValue);
      return;
    }
    Animated.timing(value, { toValue, duration, useNativeDriver }).start(({ finished }) => {
      if (finished) callback?.();
    });
  }, [value, config]);
  return value && config ? { width: interpolate(value, config) } : {};
}
