/*
 * Shows a text in a frame of fixed height, with a scrollbar where the text doesn't fit and two
 * buttons below. Layout events report the heights of frame and text to `usePagedScroll`, which
 * works out the position, the size of the scrollbar's thumb and whether the end is in view. That
 * last value decides both the label and the action of the second button. The up and down keys
 * scroll by the same steps as that button.
 */
import { type ReactNode, useRef } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import { Button } from '../../../components/Button';
import { BackgroundColor } from '../../../components/buttonColors';
import { Text } from '../../../components/Text';
import { FocusContainer } from '../../../focus/FocusContainer';
import { useRemoteKey } from '../../../focus/useRemoteKey';
import { $fade } from '../../../foundation/theme/colors';
import { em, Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { GlideView } from '../../../platform/GlideView';
import { usePagedScroll } from './usePagedScroll';

/** The labels are translated texts, not label keys. */
interface Props {
  title: string;
  buttonCancelLabel: string;
  /**
   * Label of the confirm button until the viewer has reached the end of the text. Until then, a press
   * scrolls to the next page.
   */
  buttonNextLabel: string;
  buttonConfirmLabel: string;
  onCancel: () => void;
  /**
   * Called only while the end of the text is in view. Scrolling back up turns the button into the
   * one for the next page again.
   */
  onConfirm: () => void;
  children: ReactNode;
}

const getHeight = ({ nativeEvent }: LayoutChangeEvent) => nativeEvent.layout.height;

/** A long text with two buttons. The viewer can confirm it only after scrolling to its end. */
export function ScrollablePagedView(props: Props) {
  const { title, buttonCancelLabel, buttonNextLabel, buttonConfirmLabel, children } = props;
  // Both heights are 0 until the first layout, and the end doesn't count as in view before the
  // text is measured. For a text of 1500 in a frame of 600, `visibleFraction` is 0.4: the thumb is
  // 40% high, and its top goes from 0% to 60%.
  const { glide, setFrameHeight, setTextHeight, ...scroll } = usePagedScroll();
  const { isEndInView, forward, back } = scroll;
  // A ref is enough, because the focus changes nothing that is drawn here and the key handlers
  // read it at the time of the press.
  const isReading = useRef(false);
  // Without the check for the end, a text shorter than its frame would get a negative offset from
  // `forward` and slide down. `back` needs no such check, as it stops at 0.
  useRemoteKey('down', () => isReading.current && !isEndInView && forward());
  useRemoteKey('up', () => isReading.current && back());

  return (
    <FocusContainer
      onFocusChange={(hasFocus) => {
        isReading.current = hasFocus;
      }}
    >
      <View style={styles.panel}>
        <Text heading>{title}</Text>
        <View
          onLayout={(event) => setFrameHeight(getHeight(event))}
          style={styles.frame}
          testID="paged-text"
        >
          <GlideView glide={glide} style={styles.text}>
            <View onLayout={(event) => setTextHeight(getHeight(event))}>{children}</View>
          </GlideView>
          {scroll.visibleFraction < 1 && (
            <View style={styles.track}>
              <View
                style={[
                  styles.thumb,
                  {
                    height: `${scroll.visibleFraction * 100}%`,
                    top: `${scroll.progress * (1 - scroll.visibleFraction) * 100}%`,
                  },
                ]}
              />
            </View>
          )}
        </View>
        <View style={styles.buttons}>
          <Button
            focusKey="TERMS-CANCEL"
            text={buttonCancelLabel}
            toUpperCase
            backgroundColor={BackgroundColor.SECONDARY}
            onPress={props.onCancel}
            style={styles.button}
          />
          <Button
            focusKey="TERMS-NEXT"
            text={isEndInView ? buttonConfirmLabel : buttonNextLabel}
            toUpperCase
            backgroundColor={BackgroundColor.PRIMARY}
            forceFocus
            onPress={isEndInView ? props.onConfirm : forward}
            style={styles.button}
          />
        </View>
      </View>
    </FocusContainer>
  );
}

const { BACKGROUND_COLOR, WHITE_COLOR, WHITE_TRANSLUCENT } = getTheme();
/**
 * The frame gets its height from the panel and not from the text, so the two can be compared. The
 * text's inset at the end leaves room for the track.
 */
const styles = StyleSheet.create({
  panel: {
    flex: 1,
    width: em(48),
    maxWidth: '100%',
    gap: Styles.GUTTER,
    padding: Styles.GUTTER_BIGGER,
    borderRadius: Styles.BORDER_RADIUS_BIGGER,
    backgroundColor: $fade(BACKGROUND_COLOR, 0.1),
  },
  frame: { flex: 1, overflow: 'hidden' },
  // Take the text out of the layout, so that it can be higher than its frame.
  text: { position: 'absolute', insetInlineStart: 0, insetInlineEnd: Styles.GUTTER_BIG },
  track: {
    position: 'absolute',
    insetInlineEnd: 0,
    width: Styles.GUTTER_SMALLER,
    height: '100%',
    borderRadius: Styles.GUTTER_SMALLER,
    backgroundColor: WHITE_TRANSLUCENT,
  },
  thumb: {
    position: 'absolute',
    width: '100%',
    borderRadius: Styles.GUTTER_SMALLER,
    backgroundColor: WHITE_COLOR,
  },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: Styles.GUTTER },
  button: { minWidth: em(9), marginBottom: 0, paddingHorizontal: Styles.PADDING },
});
