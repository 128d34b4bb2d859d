import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { Loader } from '../../components/Loader';
import { fixedColors } from '../../foundation/theme/colors';
import { FadeInView } from '../../platform/FadeInView';

/** Most videos are there before anything has to say that they are on their way. */
const PATIENCE = 400;

/** Says that something is on its way once that takes long, on any picture. */
export function LateLoader() {
  const [isLong, setLong] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setLong(true), PATIENCE);
    return () => clearTimeout(timer);
  }, []);
  return (
    isLong && (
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
