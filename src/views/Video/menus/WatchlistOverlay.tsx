import { StyleSheet, View } from 'react-native';
import { Icon } from '../../../components/icons/Icon';
import { IconName } from '../../../components/icons/iconNames';
import { Loader } from '../../../components/Loader';
import { Text } from '../../../components/Text';
import { em, Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { useTranslate } from '../../../localisation/context';
import { BUTTON_LABELS } from '../../../localisation/labelKeys';
import { useWatchlists, type WatchlistContent } from './useWatchlists';
import { WatchlistRows } from './WatchlistRows';

interface Props extends WatchlistContent {
  close(): void;
}

/** Asks the viewer for a watchlist, and says how it went. */
export function WatchlistOverlay({ close, ...content }: Props) {
  const { watchlists, label, isOver, isAdded, ...list } = useWatchlists(content, close);
  const { translate } = useTranslate();
  const { OVERLAY_BACKGROUND_COLOR, WHITE_COLOR, ERROR_COLOR } = getTheme();

  function inside() {
    if (watchlists.length > 0) return <WatchlistRows {...list} watchlists={watchlists} />;
    if (!label) return <Loader />;
    return (
      <View role="alert" style={styles.message}>
        {isAdded && (
          <Icon
            name={IconName.CHECK_CIRCLE}
            width={Styles.ICON_SIZE_XXLARGE}
            height={Styles.ICON_SIZE_XXLARGE}
            fill={WHITE_COLOR}
          />
        )}
        <Text
          // The title has gone.
          level={isOver ? 1 : 0}
          style={[styles.text, { color: isOver && !isAdded ? ERROR_COLOR : WHITE_COLOR }]}
        >
          {translate(label)}
        </Text>
      </View>
    );
  }
  return (
    <View style={[styles.box, { backgroundColor: OVERLAY_BACKGROUND_COLOR }]}>
      {!isOver && (
        <Text heading numberOfLines={1} style={styles.title}>
          {translate(BUTTON_LABELS.ADD_TO_WATCHLIST)}
        </Text>
      )}
      <View style={styles.content}>{inside()}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    width: em(30),
    height: em(20),
    justifyContent: 'center',
    padding: Styles.GUTTER_BIGGER,
    borderRadius: Styles.BORDER_RADIUS_BIGGER,
  },
  title: { marginBottom: Styles.GUTTER, fontSize: Styles.FONT_SIZE_BIGGER, textAlign: 'center' },
  // Four watchlists, and enough of the next one to say that there are more.
  content: { height: em(12) },
  message: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: Styles.GUTTER },
  text: { fontSize: Styles.FONT_SIZE_BIG, textAlign: 'center' },
});
