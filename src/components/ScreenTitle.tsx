import { StyleSheet } from 'react-native';
import type { LabelValues } from '../foundation/text';
import { Styles } from '../foundation/theme/metrics';
import { getTheme } from '../foundation/theme/theme';
import { useTranslate } from '../localisation/context';
import { TRANSLATION_LABELS } from '../localisation/labelKeys';
import { FadeInView } from '../platform/FadeInView';
import { Text } from './Text';

interface Props {
  /** Label key of the heading. */
  title: string;
  /** Values for the placeholders in the heading's text. */
  tokens?: LabelValues;
  /** Number of videos in the list. It is displayed beside the heading, unless it is 0. */
  videoCount?: number;
  accessibilityLabel?: string;
  testID?: string;
}

/** The heading of a screen that contains a list. */
export function ScreenTitle({ title, tokens, videoCount, ...heading }: Props) {
  const { translate } = useTranslate();
  return (
    <FadeInView style={styles.row}>
      <Text level={1} style={styles.title} {...heading}>
        {translate(title, tokens)}
      </Text>
      {Boolean(videoCount) && (
        <Text style={styles.count}>{`${videoCount} ${translate(TRANSLATION_LABELS.VIDEOS)}`}</Text>
      )}
    </FadeInView>
  );
}

const color = getTheme().TITLE_COLOR;

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'baseline',
    justifyContent: 'space-between',
    width: '100%',
    marginBottom: Styles.GUTTER,
    paddingHorizontal: Styles.GUTTER,
  },
  title: { color, fontSize: Styles.FONT_SIZE_TITLE },
  count: { color, fontWeight: 'bold' },
});
