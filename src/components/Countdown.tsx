import { memo } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { em, Styles } from '../foundation/theme/metrics';
import { getTheme } from '../foundation/theme/theme';
import { useTranslate } from '../localisation/context';
import { Figures } from '../platform/Figures';
import { Platform } from '../platform/Platform';
import { Text } from './Text';
import { useTimeLeft } from './useTimeLeft';

type Unit = 'days' | 'hours' | 'minutes' | 'seconds';

interface Props {
  /** Time at which the countdown ends, in milliseconds since 1970. */
  startDate: number;
  onCountdownEnd?: () => void;
  showHeading?: boolean;
  /** Label key of the heading. */
  label?: string;
  /**
   * Translated names of the units in the singular. An "s" is added for the plural, unless
   * `shouldExcludeSuffix` is set.
   */
  customLabels?: Record<Unit, string>;
  /** Whether the names of the units are always in the singular. */
  shouldExcludeSuffix?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  digitTextStyle?: StyleProp<TextStyle>;
  unitTextStyle?: StyleProp<TextStyle>;
  /** Replaces the default style of the box around each number and its unit. */
  timeBoxStyle?: StyleProp<ViewStyle>;
  timeBoxMarginRight?: number;
}

const units: [unit: Unit, labelKey: string, seconds: number, highest: number][] = [
  ['days', 'day', 86_400, Number.POSITIVE_INFINITY],
  ['hours', 'hour', 3600, 24],
  ['minutes', 'minute', 60, 60],
  ['seconds', 'second', 1, 60],
];

/**
 * Splits the remaining time into days, hours, minutes and seconds. Leading zeros, such as "0 days", are
 * left out.
 */
function getUnits(milliseconds: number) {
  const totalSeconds = Math.floor(milliseconds / 1000);
  const all = units.map(([unit, labelKey, seconds, highest]) => {
    const value = Math.floor(totalSeconds / seconds) % highest;
    return { unit, labelKey, value };
  });
  return all.slice(all.findIndex(({ value }) => value > 0));
}

/** A countdown to the start of an event, in days, hours, minutes and seconds. */
export const Countdown = memo(function Countdown({
  startDate,
  onCountdownEnd,
  showHeading = true,
  label = 'eventStartsIn',
  customLabels,
  shouldExcludeSuffix,
  containerStyle,
  digitTextStyle,
  unitTextStyle,
  timeBoxStyle = styles.box,
  timeBoxMarginRight = Styles.GUTTER_BIG,
}: Props) {
  const { translate } = useTranslate();
  const remainingTime = useTimeLeft(startDate, onCountdownEnd);
  if (!Number.isFinite(startDate)) return null;

  const translateInCapitals = (key: string) => translate(key).toLocaleUpperCase(Platform.lang);
  const { PRIMARY_FONT } = getTheme();
  return (
    <View style={containerStyle}>
      {showHeading && <Text style={styles.heading}>{translateInCapitals(label)}</Text>}
      <View style={styles.row}>
        {getUnits(remainingTime).map(({ unit, labelKey, value }, index) => {
          const suffix = shouldExcludeSuffix || value === 1 ? '' : 's';
          return (
            <View
              key={unit}
              testID="time-unit-container"
              // Don't use `gap`: outside a `StyleSheet`, older browsers ignore it.
              style={[timeBoxStyle, index > 0 && { marginStart: timeBoxMarginRight }]}
            >
              <Figures style={[styles.digits, { fontFamily: PRIMARY_FONT }, digitTextStyle]}>
                {String(value).padStart(unit === 'days' ? 1 : 2, '0')}
              </Figures>
              <Text style={[styles.unit, unitTextStyle]}>
                {customLabels
                  ? customLabels[unit] + suffix
                  : translateInCapitals(labelKey + suffix)}
              </Text>
            </View>
          );
        })}
      </View>
    </View>
  );
});

const { TITLE_COLOR, TEXT_COLOR, DARK_GREY_COLOR } = getTheme();
const styles = StyleSheet.create({
  heading: {
    color: TITLE_COLOR,
    textShadowColor: DARK_GREY_COLOR,
    textShadowOffset: { width: 1, height: 1 },
    textShadowRadius: 1,
  },
  row: { flexDirection: 'row', marginTop: Styles.GUTTER_SMALL },
  // Make each box wide enough for "SECONDS", so that the other units don't move when the text changes
  // to "SECOND".
  box: { alignItems: 'center', minWidth: em(5) },
  digits: { color: TITLE_COLOR, fontSize: 1.3 * Styles.FONT_SIZE_TITLE, ...Styles.TEXT_SHADOW },
  unit: {
    color: TEXT_COLOR,
    fontSize: Styles.FONT_SIZE_SMALL,
    textAlign: 'center',
    ...Styles.TEXT_SHADOW,
  },
});
