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
import { isProgrammePlayable } from './timeModel';

interface Props {
  programme: EpgProgramme;
  isOnAir: boolean;
  isFocused: boolean;
  /** Width of the card. */
  width: number;
}

/** Maximum number of lines of each text, by the minimum width of the card. */
const layouts = [
  { from: em(20), title: 1, times: 1, description: 3 },
  { from: em(10), title: 2, times: 2, description: 2 },
  { from: em(7), title: 2, times: 2, description: 1 },
  { from: em(3), title: 2, times: 4, isNarrow: true },
];

const PlayMark = memo(({ isOnAir }: Pick<Props, 'isOnAir'>) => (
  <View style={[styles.mark, isOnAir && styles.markOnAir]}>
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
const timeOf = (time: number) => getLocalisedTime(time)?.replaceAll(' ', '\u00a0');

/** The title, the times and the description of a programme, as far as the card has space for them. */
export function ProgrammeTexts({ programme, isOnAir, isFocused, width }: Props) {
  const { startDate, endDate, episode, description } = programme;
  const room = layouts.find(({ from }) => width >= from);
  if (!room) return null;
  const isPlayable = isOnAir || isProgrammePlayable(startDate);
  const isPast = endDate < Date.now();
  return (
    <View style={[styles.texts, isPast && !isFocused && styles.past]}>
      <Text numberOfLines={room.title} style={room.isNarrow ? styles.smallTitle : styles.title}>
        {episode}
      </Text>
      <View style={styles.times}>
        {isPlayable && !room.isNarrow && <PlayMark isOnAir={isOnAir} />}
        <Text numberOfLines={room.times} style={styles.small}>
          {`${timeOf(startDate)} - ${timeOf(endDate)}`}
        </Text>
      </View>
      {isFocused && (
        <Text numberOfLines={room.description} style={styles.smallTitle}>
          {description}
        </Text>
      )}
    </View>
  );
}

const { PRIMARY_COLOR, WHITE_COLOR, BLACK_COLOR, DARK_GREY_COLOR } = getTheme();
const MARK_SIZE = em(0.9);
const styles = StyleSheet.create({
  texts: { paddingHorizontal: em(0.4), paddingVertical: Styles.GUTTER_SMALL },
  past: { opacity: 0.6 },
  title: { color: WHITE_COLOR },
  smallTitle: { color: WHITE_COLOR, fontSize: Styles.FONT_SIZE_SMALLER },
  small: { flexShrink: 1, fontSize: Styles.FONT_SIZE_SMALLER },
  times: { flexDirection: 'row', alignItems: 'center', marginVertical: Styles.GUTTER_SMALLER },
  mark: {
    alignItems: 'center',
    justifyContent: 'center',
    width: MARK_SIZE,
    height: MARK_SIZE,
    marginEnd: Styles.GUTTER_SMALLER,
    borderRadius: MARK_SIZE / 2,
    backgroundColor: PRIMARY_COLOR,
  },
  markOnAir: { backgroundColor: WHITE_COLOR },
});
