import { memo, useId } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '../../../components/Button';
import { BackgroundColor } from '../../../components/buttonColors';
import { IconName } from '../../../components/icons/iconNames';
import { Text } from '../../../components/Text';
import { FocusKeys } from '../../../focus/focusKeys';
import { customisation } from '../../../foundation/customisation';
import type { ValueOf } from '../../../foundation/stringEnum';
import { em, Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { useTranslate } from '../../../localisation/context';
import { getDateShort } from '../../../localisation/dates';
import { TRANSLATION_LABELS } from '../../../localisation/labelKeys';
import { EPG_MARGIN_LEFT, EPG_WIDTH, TimeSelectHandlerAction } from './layout';
import { showNextArrow, showPreviousArrow, type VisibleTimeRange } from './timeModel';

interface Props {
  visibleTimeRange: VisibleTimeRange;
  /** Returns the press handler of an arrow, which moves the guide to earlier or later hours. */
  handleFetchRequest(direction: ValueOf<typeof TimeSelectHandlerAction>): () => void;
  goToToday: () => void;
}

const buttonProps = {
  backgroundColor: BackgroundColor.TRANSLUCENT,
  size: 'small',
  disableZoom: true,
  style: { marginBottom: 0 },
} as const;
const arrowProps = {
  ...buttonProps,
  iconOnly: true,
  iconWidth: Styles.ICON_SIZE_BIG,
  iconHeight: Styles.ICON_SIZE_BIG,
} as const;

/**
 * The date that the guide displays, with buttons for earlier hours, the present time and later hours.
 */
export const EPGTimeSelector = memo(function EPGTimeSelector(props: Props) {
  const { visibleTimeRange, handleFetchRequest, goToToday } = props;
  const { translate } = useTranslate();
  const id = useId();
  const [start, end] = visibleTimeRange;
  // Set the focus keys of the buttons, because the client doesn't remember controls with generated
  // keys. It would remember a card that had the focus before, and return the focus to that card when
  // the card is rendered again.
  const keyOf = (name: string) => `${FocusKeys.EPG_CHANNEL}_${id}_${name}`;
  return (
    <View style={styles.line}>
      <Text level={1} style={styles.date}>
        {getDateShort(start)}
      </Text>
      <View style={styles.buttons}>
        <Button
          {...arrowProps}
          focusKey={keyOf('back')}
          icon={IconName.LEFT_ARROW}
          tooltipText={translate(TRANSLATION_LABELS.EPG_GO_BACK)}
          disabled={!showPreviousArrow(Date.parse(start))}
          onPress={handleFetchRequest(TimeSelectHandlerAction.PREV)}
        />
        <Button
          {...buttonProps}
          focusKey={keyOf('today')}
          label={TRANSLATION_LABELS.EPG_TODAY}
          toUpperCase
          onPress={goToToday}
        />
        <Button
          {...arrowProps}
          focusKey={keyOf('forward')}
          icon={IconName.RIGHT_ARROW}
          tooltipText={translate(TRANSLATION_LABELS.EPG_GO_FORWARD)}
          disabled={!showNextArrow(Date.parse(end))}
          onPress={handleFetchRequest(TimeSelectHandlerAction.NEXT)}
        />
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    width: EPG_WIDTH,
    height: 0.8 * Styles.BUTTON_HEIGHT,
    marginStart: EPG_MARGIN_LEFT,
    marginBottom: Styles.GUTTER_LARGE,
    ...(!customisation().centredLiveIndicator && { justifyContent: 'flex-end', marginTop: em(5) }),
  },
  date: { color: getTheme().WHITE_COLOR, fontSize: Styles.FONT_SIZE_BIG },
  buttons: {
    position: 'absolute',
    insetInlineStart: '37%',
    flexDirection: 'row',
    gap: Styles.GUTTER_SMALLER,
  },
});
