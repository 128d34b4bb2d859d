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
  /** Whether the sign-in form is displayed beside the code. */
  isBesideForm: boolean;
  onGoToEmail?: () => void;
}

/**
 * Values while no sign-in code is displayed. The end time is infinite, so that the countdown stays
 * hidden.
 */
const NO_CODE = { pin: '', endTime: Number.POSITIVE_INFINITY };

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

/** Allows line breaks in a URL after slashes and before dots, so that words aren't broken. */
const allowLineBreaks = (url: string) => url.replace(/\/+|(?=\.)/g, '$&\u200b');

/**
 * The code that the viewer enters on another device to sign in on this one, with the address and a QR
 * code for it.
 */
export function PinLogin({ step, requestPinAndAnchor, isBesideForm, onGoToEmail }: Props) {
  const { translate } = useTranslate();
  const { pin, endTime } = step.name === 'code' ? step : NO_CODE;
  useSpokenCode(pin);
  const hasFailed = step.name === 'failed';
  const url = translate('pinLoginUrl');
  const { unit, qrSize, ...layout } = isBesideForm ? layouts.besideForm : layouts.alone;
  return (
    <View style={[styles.page, layout.page]}>
      <View style={[styles.content, layout.content]}>
        {hasFailed ? (
          <View style={styles.failure}>
            <Text style={styles.problem}>{translate(step.problem)}</Text>
            <Button
              focusKey={FocusKeys.PIN_LOGIN_REQUEST_PIN_AND_ANCHOR_BUTTON}
              label={BUTTON_LABELS.REFRESH_PIN}
              backgroundColor={BackgroundColor.PRIMARY}
              // Don't take the focus from the form, where the viewer may be typing.
              forceFocus={!isBesideForm}
              onPress={requestPinAndAnchor}
            />
          </View>
        ) : (
          <>
            <View style={layout.steps}>
              <Text style={layout.instruction}>{translate('pinLoginUrlInstruction')}</Text>
              <Text style={[styles.url, layout.url]}>{allowLineBreaks(url)}</Text>
              <Text style={layout.instruction}>{translate('pinLoginPinInstruction')}</Text>
              <PinDigits pin={pin} unit={unit} />
              <Countdown endTime={endTime} width={layout.steps.width} />
            </View>
            <View>
              <Text style={layout.instruction}>{translate('pinLoginQRInstruction')}</Text>
              <PinQRCode url={url} pin={pin} size={qrSize} />
            </View>
          </>
        )}
      </View>
      {onGoToEmail && <GoToEmail hasFirstFocus={!hasFailed} onPress={onGoToEmail} />}
    </View>
  );
}

/**
 * Returns the sizes of the view with the sign-in code. They are multiples of `unit`, a length that is
 * proportional to the screen's width.
 */
const getSizes = (unit: number) => ({
  unit,
  steps: { width: 40 * unit },
  instruction: { marginBottom: 0.6 * unit, fontSize: 1.8 * unit },
  url: { marginBottom: 3 * unit, fontSize: 2.7 * unit },
});

// Create these styles in a `StyleSheet`: outside of it, older browsers ignore `gap`.
const contentStyles = StyleSheet.create({
  alone: { flexDirection: 'row', alignItems: 'center', gap: 6 * vw },
  besideForm: { gap: 0.5 * vw },
});

const layouts = {
  alone: {
    ...getSizes(vw),
    qrSize: 27 * vw,
    page: {},
    content: contentStyles.alone,
  },
  besideForm: {
    ...getSizes(0.8 * vw),
    qrSize: 14.5 * vw,
    page: { paddingStart: Styles.GUTTER_LARGE },
    content: contentStyles.besideForm,
  },
} as const;

const { WHITE_COLOR } = getTheme();
const styles = StyleSheet.create({
  // Leave space for the logo.
  page: { flex: 1, paddingTop: em(7.25) },
  content: { flex: 1, justifyContent: 'center' },
  url: { color: WHITE_COLOR, fontWeight: 'bold' },
  failure: { alignItems: 'center', gap: Styles.GUTTER_BIG },
  problem: { color: WHITE_COLOR, fontSize: Styles.FONT_SIZE_BIGGER, textAlign: 'center' },
});
