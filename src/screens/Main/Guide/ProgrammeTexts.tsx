import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Icon } from '../../../components/icons/Icon';
import { IconName } from '../../../components/icons/iconNames';
import { Text } from '../../../components/Text';
import { $legible } from '../../../foundation/theme/colors';
import { em, Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import type { EpgProgramme } from '../../../lib/store/content/model';
import { getLocalisedTime } from '../../../localisation/dates';
import { textDirection } from '../../../platform/textDirection';
import { isProgrammePlayable } from './timeModel';

interface Props {
  programme: EpgProgramme;
  isOnAir: boolean;
  isFocused: boolean;
  /** Width of the card in pixels. */
  width: number;
}

/**
 * Maximum number of lines for each text. A layout applies to cards with at least its `minWidth`, in
 * pixels.
 */
const layouts = [
  { minWidth: em(20), title: 1, times: 1, description: 3 },
  { minWidth: em(10), title: 2, times: 2, description: 2 },
  { minWidth: em(7), title: 2, times: 2, description: 1 },
  { minWidth: em(3), title: 2, times: 4, isNarrow: true },
];

const PlayIcon = memo(({ isOnAir }: Pick<Props, 'isOnAir'>) => (
  <View style={[styles.playIcon, isOnAir && styles.playIconOnAir]}>
    {isOnAir ? (
      <Icon name={IconName.PLAY} width={em(0.5)} height={em(0.5)} fill={DARK_GREY_COLOR} />
    ) : (
      <Icon
        name={IconName.PLAY_BEGINNING}
        width={Styles.FONT_SIZE_SMALLER}
        height={Styles.FONT_SIZE_SMALLER}
        fill={$legible(PRIMARY_COLOR, WHITE_COLOR, BLACK_COLOR)}
      />
    )}
  </View>
));

/** Formats a time with non-breaking spaces, so that a line never ends inside it. */
const formatTime = (time: number) => getLocalisedTime(time)?.replaceAll(' ', '\u00a0');

/**
 * The title and the times of a programme, and its description while the card has the focus. Very narrow
 * cards have no texts.
 */
export function ProgrammeTexts({ programme, isOnAir, isFocused, width }: Props) {
  const { startDate, endDate, episode, description } = programme;
  const layout = layouts.find(({ minWidth }) => width >= minWidth);
  if (!layout) return null;
  const isPlayable = isOnAir || isProgrammePlayable(startDate);
  const isPast = endDate < Date.now();
  return (
    <View style={[styles.texts, isPast && !isFocused && styles.past]}>
      <Text numberOfLines={layout.title} style={layout.isNarrow ? styles.smallTitle : styles.title}>
        {episode}
      </Text>
      <View style={styles.times}>
        {isPlayable && !layout.isNarrow && <PlayIcon isOnAir={isOnAir} />}
        <Text numberOfLines={layout.times} style={styles.timeRange}>
          {`${formatTime(startDate)} - ${formatTime(endDate)}`}
        </Text>
      </View>
      {isFocused && (
        <Text numberOfLines={layout.description} style={styles.smallTitle}>
          {description}
        </Text>
      )}
    </View>
  );
}

const { PRIMARY_COLOR, WHITE_COLOR, BLACK_COLOR, DARK_GREY_COLOR } = getTheme();
const PLAY_ICON_SIZE = em(0.9);
const styles = StyleSheet.create({
  texts: { paddingHorizontal: em(0.4), paddingVertical: Styles.GUTTER_SMALL },
  past: { opacity: 0.6 },
  title: { color: WHITE_COLOR },
  smallTitle: { color: WHITE_COLOR, fontSize: Styles.FONT_SIZE_SMALLER },
  timeRange: {
    flexShrink: 1,
    fontSize: Styles.FONT_SIZE_SMALLER,
    // Order the two times like the time bar. By default, digits are ordered from left to right.
    writingDirection: textDirection.isRightToLeft ? 'rtl' : 'ltr',
  },
  times: { flexDirection: 'row', alignItems: 'center', marginVertical: Styles.GUTTER_SMALLER },
  playIcon: {
    alignItems: 'center',
    justifyContent: 'center',
    width: PLAY_ICON_SIZE,
    height: PLAY_ICON_SIZE,
    marginEnd: Styles.GUTTER_SMALLER,
    borderRadius: PLAY_ICON_SIZE / 2,
    backgroundColor: PRIMARY_COLOR,
  },
  playIconOnAir: { backgroundColor: WHITE_COLOR },
});
