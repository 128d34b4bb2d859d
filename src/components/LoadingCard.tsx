import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { isLowPoweredDevice } from '../foundation/identity';
import { getImageHeight } from '../foundation/theme/cards';
import { Styles } from '../foundation/theme/metrics';
import { getTheme } from '../foundation/theme/theme';
import { PulseView } from '../platform/PulseView';

interface Props {
  /** Whether the placeholders are as high as playlist cards. */
  playlist?: boolean;
  /**
   * Whether the row has cards already and loads more of them. It then gets two placeholders instead of
   * four.
   */
  paginatingRow?: boolean;
  gap?: number;
}

/**
 * Placeholders for the cards of a row that is loading. They pulse alternately, except on slow devices.
 */
export const LoadingCard = memo(function LoadingCard(props: Props) {
  const { playlist, paginatingRow, gap = Styles.GUTTER } = props;
  const indexes = paginatingRow ? [0, 1] : [0, 1, 2, 3];
  return (
    <View style={[styles.row, { gap }]}>
      {indexes.map((index) => (
        <PulseView
          key={index}
          startsDim={index % 2 === 1}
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
