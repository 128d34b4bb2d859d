import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { isLowPoweredDevice } from '../foundation/identity';
import { getImageHeight } from '../foundation/theme/cards';
import { Styles } from '../foundation/theme/metrics';
import { getTheme } from '../foundation/theme/theme';
import { PulseView } from '../platform/PulseView';

interface Props {
  /** Cards as high as those of playlists. */
  playlist?: boolean;
  /** At the end of a row, whose next cards are on their way. */
  paginatingRow?: boolean;
  /** Between the cards that will come. */
  gap?: number;
}

/** Stands in for a row while it loads; neighbours pulse in turns. */
export const LoadingCard = memo(function LoadingCard(props: Props) {
  const { playlist, paginatingRow, gap = Styles.GUTTER } = props;
  const places = paginatingRow ? [0, 1] : [0, 1, 2, 3];
  return (
    <View style={[styles.row, { gap }]}>
      {places.map((place) => (
        <PulseView
          key={place}
          startsDim={place % 2 === 1}
          isStill={isLowPoweredDevice}
          style={[styles.card, playlist && styles.playlist]}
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
    backgroundColor: getTheme().NERO_COLOR,
  },
  playlist: { height: Styles.PLAYLIST_CARD_HEIGHT },
});
