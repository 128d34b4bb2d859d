import { memo, useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { isLowPoweredDevice, isPlaystation4 } from '../foundation/identity';
import { getImageHeight } from '../foundation/theme/cards';
import { Styles } from '../foundation/theme/metrics';
import { getTheme } from '../foundation/theme/theme';
import { AnimatedView } from './animation/AnimatedView';

interface Props {
  /** Cards as high as those of playlists. */
  playlist?: boolean;
  /** At the end of a row, whose next cards are on their way. */
  paginatingRow?: boolean;
}

const BRIGHT = 1;
const DIM = 0.4;
const HALF_PULSE = 800;

function pulse(value: Animated.Value, ...stops: number[]) {
  const steps = stops.map((toValue) =>
    Animated.timing(value, { toValue, duration: HALF_PULSE, useNativeDriver: !isPlaystation4 }),
  );
  Animated.loop(Animated.sequence(steps)).start();
}

/** Stands in for a row while it loads; neighbours pulse in turns. */
export const LoadingCard = memo(function LoadingCard({ playlist, paginatingRow }: Props) {
  const [opacities] = useState(
    () => [new Animated.Value(BRIGHT), new Animated.Value(DIM)] as const,
  );
  useEffect(() => {
    if (isLowPoweredDevice) return;
    const [first, second] = opacities;
    pulse(first, DIM, BRIGHT);
    pulse(second, BRIGHT, DIM);
    return () => {
      first.stopAnimation();
      second.stopAnimation();
    };
  }, [opacities]);

  const cards = paginatingRow ? opacities : [...opacities, ...opacities];
  return (
    <View style={styles.row}>
      {cards.map((opacity, index) => (
        <AnimatedView
          // biome-ignore lint/suspicious/noArrayIndexKey: they never change places
          key={index}
          style={[styles.card, playlist && styles.playlist, { opacity }]}
        />
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  card: {
    width: Styles.CARD_WIDTH,
    height: getImageHeight(Styles.CARD_WIDTH),
    marginTop: Styles.GUTTER,
    marginEnd: Styles.GUTTER_BIG,
    backgroundColor: getTheme().NERO_COLOR,
  },
  playlist: { height: Styles.PLAYLIST_CARD_HEIGHT },
});
