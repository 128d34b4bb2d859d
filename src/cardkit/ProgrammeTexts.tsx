import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '../platform/Text';
import { Styles } from './metrics';

export interface TextLook {
  headerColor?: string;
  textColor?: string;
  timeColor?: string;
  /** Factor for the size of all texts. */
  fontSizeMultiplier?: number;
}

export interface ProgrammeTextsProps extends TextLook {
  nowLabel?: string;
  nowText?: string;
  nextLabel?: string;
  nextTime?: string;
  nextText?: string;
  nextNumberOfLines?: number;
}

/**
 * The titles of the current and the next programme. The component is memoised, so that it isn't
 * rendered again when the card gets or loses the focus.
 */
export const ProgrammeTexts = memo(function ProgrammeTexts(props: ProgrammeTextsProps) {
  const { nowLabel, nowText, nextLabel, nextTime, nextText, nextNumberOfLines = 2 } = props;
  const look = buildStyles(props);
  return (
    <View style={styles.column}>
      <View>
        <Text numberOfLines={1} style={look.header}>
          {nowLabel}
        </Text>
        <Text numberOfLines={2} style={look.text}>
          {nowText}
        </Text>
      </View>
      {nextLabel && nextText ? (
        <View>
          <Text numberOfLines={1} style={look.header}>
            {nextLabel} <Text style={look.time}>{nextTime}</Text>
          </Text>
          <Text numberOfLines={nextNumberOfLines} style={look.text}>
            {nextText}
          </Text>
        </View>
      ) : null}
    </View>
  );
});

const { GUTTER_SMALL, GUTTER_SMALLER, GUTTER_SMALLEST } = Styles;

const styles = StyleSheet.create({
  column: {
    flex: 1,
    justifyContent: 'space-between',
    paddingHorizontal: GUTTER_SMALL,
    paddingVertical: GUTTER_SMALL / 2,
  },
});

function buildStyles({ headerColor, textColor, timeColor, fontSizeMultiplier = 1 }: TextLook) {
  const fontSize = Styles.FONT_SIZE_X_SMALLEST * fontSizeMultiplier;
  const text = { color: textColor, fontFamily: 'Roboto-Regular', fontSize };
  return {
    header: {
      ...text,
      marginBottom: GUTTER_SMALLER,
      color: headerColor,
      fontFamily: 'Roboto-Bold',
    },
    text,
    // Don't make the time smaller than the other texts: it has to be legible from a distance.
    time: { ...text, marginStart: GUTTER_SMALLEST, color: timeColor },
  };
}
