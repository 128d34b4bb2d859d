import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { fixedColors } from '../foundation/theme/colors';
import { FadeInView } from '../platform/FadeInView';
import { Loader } from './Loader';

/**
 * Delay before the loader appears, in milliseconds, so that the loader doesn't flicker when loading is
 * quick.
 */
const DELAY_MS = 400;

/** A loader on a translucent layer that covers its parent. It appears after a short delay. */
export function DelayedLoader() {
  const [isDelayOver, setDelayOver] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setDelayOver(true), DELAY_MS);
    return () => clearTimeout(timer);
  }, []);
  return (
    isDelayOver && (
      <FadeInView style={styles.veil}>
        <Loader />
      </FadeInView>
    )
  );
}

const styles = StyleSheet.create({
  veil: {
    position: 'absolute',
    inset: 0,
    backgroundColor: fixedColors.OVERLAY_BACKGROUND_COLOR_LIGHT,
  },
});
