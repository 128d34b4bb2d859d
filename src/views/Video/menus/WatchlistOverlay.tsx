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

/**
 * The dialog in which the viewer selects a watchlist for a title. Afterwards, it displays the result.
 */
export function WatchlistOverlay({ close, ...content }: Props) {
  const { watchlists, label, hasResult, isAdded, ...list } = useWatchlists(content, close);
  const { translate } = useTranslate();
  const { OVERLAY_BACKGROUND_COLOR, WHITE_COLOR, ERROR_COLOR } = getTheme();

  function renderContent() {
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
          // Make the result a heading for screen readers, because the dialog's own heading is hidden
          // now.
          level={hasResult ? 1 : 0}
          style={[styles.text, { color: hasResult && !isAdded ? ERROR_COLOR : WHITE_COLOR }]}
        >
          {translate(label)}
        </Text>
      </View>
    );
  }
  return (
    <View style={[styles.box, { backgroundColor: OVERLAY_BACKGROUND_COLOR }]}>
      {!hasResult && (
        <Text heading numberOfLines={1} style={styles.title}>
          {translate(BUTTON_LABELS.ADD_TO_WATCHLIST)}
        </Text>
      )}
      <View style={styles.content}>{renderContent()}</View>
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
  // Make the list high enough for four watchlists and a part of the fifth, which shows that the list
  // can be scrolled.
  content: { height: em(12) },
  message: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: Styles.GUTTER },
  text: { fontSize: Styles.FONT_SIZE_BIG, textAlign: 'center' },
});
