import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '../../../components/Button';
import { BackgroundColor } from '../../../components/buttonColors';
import { Text } from '../../../components/Text';
import { FocusKeys } from '../../../focus/focusKeys';
import { TextToSpeech } from '../../../focus/textToSpeech';
import { em, Styles, vw } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { useTranslate } from '../../../localisation/context';
import { BUTTON_LABELS } from '../../../localisation/labelKeys';
import type { CodeStep } from './CodeSignIn';
import { Countdown } from './Countdown';
import { GoToEmail } from './GoToEmail';
import { PinDigits } from './PinDigits';
import { PinQRCode } from './PinQRCode';

interface Props {
  step: CodeStep;
  requestPinAndAnchor: () => void;
  /** Leaves the other half of the screen to the form. */
  isBesideForm: boolean;
  onGoToEmail?: () => void;
}

/** Until the code comes, its place is kept. */
const NONE = { pin: '', endTime: Number.POSITIVE_INFINITY };

function useSpokenCode(pin: string) {
  const { translate } = useTranslate();
  useEffect(() => {
    if (!pin) return;
    const keys = [
      'pinLoginTitle',
      'pinLoginUrlInstruction',
      'pinLoginUrl',
      'pinLoginPinInstruction',
    ];
    TextToSpeech.cancel();
    TextToSpeech.speak([...keys.map((key) => translate(key)), ...pin].join(' '));
  }, [pin, translate]);
}

/** Lets a long address break after its slashes and before its dots, not inside a word. */
const breakable = (url: string) => url.replace(/\/+|(?=\.)/g, '$&\u200b');

/** The code, and where to enter it. */
export function PinLogin({ step, requestPinAndAnchor, isBesideForm, onGoToEmail }: Props) {
  const { translate } = useTranslate();
  const { pin, endTime } = step.name === 'code' ? step : NONE;
  useSpokenCode(pin);
  const hasFailed = step.name === 'failed';
  const url = translate('pinLoginUrl');
  const { unit, qrSize, ...look } = isBesideForm ? looks.besideForm : looks.alone;
  return (
    <View style={[styles.page, look.page]}>
      <View style={[styles.content, look.content]}>
        {hasFailed ? (
          <View style={styles.failure}>
            <Text style={styles.problem}>{translate(step.problem)}</Text>
            <Button
              focusKey={FocusKeys.PIN_LOGIN_REQUEST_PIN_AND_ANCHOR_BUTTON}
              label={BUTTON_LABELS.REFRESH_PIN}
              backgroundColor={BackgroundColor.PRIMARY}
              // Not from somebody who is typing.
              forceFocus={!isBesideForm}
              onPress={requestPinAndAnchor}
            />
          </View>
        ) : (
          <>
            <View style={look.steps}>
              <Text style={look.instruction}>{translate('pinLoginUrlInstruction')}</Text>
              <Text style={[styles.url, look.url]}>{breakable(url)}</Text>
              <Text style={look.instruction}>{translate('pinLoginPinInstruction')}</Text>
              <PinDigits pin={pin} unit={unit} />
              <Countdown endTime={endTime} width={look.steps.width} />
            </View>
            <View>
              <Text style={look.instruction}>{translate('pinLoginQRInstruction')}</Text>
              <PinQRCode url={url} pin={pin} size={qrSize} />
            </View>
          </>
        )}
      </View>
      {onGoToEmail && <GoToEmail hasFirstFocus={!hasFailed} onPress={onGoToEmail} />}
    </View>
  );
}

/** The unit is a share of the screen, so that the code is as large on each. */
const lookOf = (unit: number) => ({
  unit,
  steps: { width: 40 * unit },
  instruction: { marginBottom: 0.6 * unit, fontSize: 1.8 * unit },
  url: { marginBottom: 3 * unit, fontSize: 2.7 * unit },
});

const looks = {
  alone: {
    ...lookOf(vw),
    qrSize: 27 * vw,
    page: {},
    content: { flexDirection: 'row', alignItems: 'center', gap: 6 * vw },
  },
  besideForm: {
    ...lookOf(0.8 * vw),
    qrSize: 14.5 * vw,
    page: { paddingStart: Styles.GUTTER_LARGE },
    content: { gap: 0.5 * vw },
  },
} as const;

const { WHITE_COLOR } = getTheme();
const styles = StyleSheet.create({
  // Below the logo.
  page: { flex: 1, paddingTop: em(7.25) },
  content: { flex: 1, justifyContent: 'center' },
  url: { color: WHITE_COLOR, fontWeight: 'bold' },
  failure: { alignItems: 'center', gap: Styles.GUTTER_BIG },
  problem: { color: WHITE_COLOR, fontSize: Styles.FONT_SIZE_BIGGER, textAlign: 'center' },
});
