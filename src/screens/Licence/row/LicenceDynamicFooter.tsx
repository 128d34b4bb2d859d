import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { Text } from '../../../components/Text';
import { useTimeout } from '../../../focus/useTimeout';
import { em, Styles } from '../../../foundation/theme/metrics';
import { FadeView } from '../../../platform/FadeView';

const FADE_OUT_MS = 250;
const FADE_IN_MS = 150;

/** The terms of the billing store for the focused plan. The text fades when it changes. */
export function LicenceDynamicFooter({ text, isCentred }: { text: string; isCentred: boolean }) {
  const [shown, setShown] = useState('');
  const { setTimer, cancelTimer } = useTimeout();
  const isChanging = shown !== text;
  useEffect(() => {
    if (isChanging) setTimer(shown ? FADE_OUT_MS : 0, () => setShown(text));
    return cancelTimer;
  }, [isChanging, shown, text, setTimer, cancelTimer]);
  return (
    <FadeView opacity={isChanging ? 0.2 : 1} duration={isChanging ? FADE_OUT_MS : FADE_IN_MS}>
      <Text style={[styles.text, isCentred && styles.centred]}>{shown}</Text>
    </FadeView>
  );
}

const LINE_HEIGHT = em(1.2);

const styles = StyleSheet.create({
  // Reserve space for two lines, so that the content below doesn't move when the text changes.
  text: {
    minHeight: 2 * LINE_HEIGHT,
    fontSize: Styles.FONT_SIZE_SMALL,
    lineHeight: LINE_HEIGHT,
  },
  centred: { textAlign: 'center' },
});
