import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '../../../components/Button';
import { BackgroundColor } from '../../../components/buttonColors';
import { IconName } from '../../../components/icons/iconNames';
import { Text } from '../../../components/Text';
import { FocusKeys } from '../../../focus/focusKeys';
import { TextToSpeech } from '../../../focus/textToSpeech';
import { em, Styles, vw } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { useTranslate } from '../../../localisation/context';
import type { CodeStep } from './CodeSignIn';
import { Countdown } from './Countdown';
import { PIN_WIDTH, PinDigits } from './PinDigits';
import { PinQRCode } from './PinQRCode';

interface Props {
  step: CodeStep;
  requestPinAndAnchor: () => void;
  /** Leaves the other half of the screen to the form. */
  isBesideForm: boolean;
  onGoToEmail?: () => void;
}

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

/** The code, and where to enter it. */
export function PinLogin({ step, requestPinAndAnchor, isBesideForm, onGoToEmail }: Props) {
  const { translate } = useTranslate();
  const pin = step.name === 'code' ? step.pin : '';
  useSpokenCode(pin);
  const url = translate('pinLoginUrl');
  const description = translate('pinLoginDescription');
  return (
    <View style={[styles.page, isBesideForm && styles.besideForm]}>
      <View style={[styles.content, isBesideForm ? styles.column : styles.row]}>
        {step.name === 'failed' ? (
          <View style={styles.failure}>
            <Text style={styles.problem}>{translate(step.problem)}</Text>
            <Button
              focusKey={FocusKeys.PIN_LOGIN_REQUEST_PIN_AND_ANCHOR_BUTTON}
              label="refreshPin"
              backgroundColor={BackgroundColor.PRIMARY}
              forceFocus
              onPress={requestPinAndAnchor}
            />
          </View>
        ) : (
          <>
            <View style={styles.steps}>
              <Text style={styles.instruction}>{translate('pinLoginUrlInstruction')}</Text>
              <Text style={styles.url}>{url}</Text>
              <Text style={styles.instruction}>{translate('pinLoginPinInstruction')}</Text>
              <PinDigits pin={pin} />
              {step.name === 'code' && <Countdown key={pin} endTime={step.endTime} />}
            </View>
            <View>
              <Text style={styles.instruction}>{translate('pinLoginQRInstruction')}</Text>
              <PinQRCode url={url} pin={pin} size={(isBesideForm ? 17 : 27) * vw} />
            </View>
          </>
        )}
      </View>
      {onGoToEmail && (
        <View style={styles.below}>
          {description !== '' && <Text style={styles.instruction}>{description}</Text>}
          <Button
            focusKey={FocusKeys.PIN_LOGIN_GO_TO_EMAIL_BUTTON}
            label="pinLoginGoToEmail"
            accessibilityLabel={`${translate('pinLoginGoToEmail')} ${translate('pinLoginPressDown')}`}
            icon={IconName.CHEVRON_DOWN}
            backgroundColor={BackgroundColor.TRANSPARENT}
            forceFocus
            disableZoom
            onPress={onGoToEmail}
          />
        </View>
      )}
    </View>
  );
}

const { WHITE_COLOR, TEXT_COLOR, SECONDARY_FONT } = getTheme();
const styles = StyleSheet.create({
  // Below the logo.
  page: { flexGrow: 1, paddingTop: em(7.25) },
  besideForm: { paddingStart: Styles.GUTTER_LARGE },
  content: { flex: 1, justifyContent: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 * vw },
  column: { alignItems: 'flex-start', gap: Styles.GUTTER_SMALL },
  steps: { width: PIN_WIDTH },
  instruction: { color: TEXT_COLOR, fontFamily: SECONDARY_FONT, fontSize: 1.8 * vw },
  url: {
    marginBottom: 3 * vw,
    color: WHITE_COLOR,
    fontSize: 2.7 * vw,
    fontWeight: 'bold',
  },
  failure: { alignItems: 'center', gap: Styles.GUTTER_BIG },
  problem: { color: WHITE_COLOR, fontSize: Styles.FONT_SIZE_BIGGER, textAlign: 'center' },
  below: { alignItems: 'center', marginBottom: Styles.GUTTER_SMALL },
});
