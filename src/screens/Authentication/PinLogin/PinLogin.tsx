import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '../../../components/Button';
import { BackgroundColor } from '../../../components/buttonColors';
import { IconName } from '../../../components/icons/iconNames';
import { Text } from '../../../components/Text';
import { FocusKeys } from '../../../focus/focusKeys';
import { TextToSpeech } from '../../../focus/textToSpeech';
import { em, Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { useTranslate } from '../../../localisation/context';
import type { CodeStep } from './CodeSignIn';
import { Countdown } from './Countdown';
import { PinDigits } from './PinDigits';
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
    <View style={styles.page}>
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
        <View style={isBesideForm ? styles.column : styles.row}>
          <View>
            <Text style={styles.instruction}>{translate('pinLoginUrlInstruction')}</Text>
            <Text style={styles.url}>{url}</Text>
            <Text style={styles.instruction}>{translate('pinLoginPinInstruction')}</Text>
            <PinDigits pin={pin} />
            {step.name === 'code' && <Countdown key={pin} endTime={step.endTime} />}
          </View>
          <View>
            <Text style={styles.instruction}>{translate('pinLoginQRInstruction')}</Text>
            <PinQRCode url={url} pin={pin} />
          </View>
        </View>
      )}
      {onGoToEmail && (
        <View style={styles.below}>
          {description !== '' && <Text style={styles.instruction}>{description}</Text>}
          <Button
            focusKey="PIN_LOGIN_GO_TO_EMAIL"
            label="pinLoginGoToEmail"
            accessibilityLabel={`${translate('pinLoginGoToEmail')} ${translate('pinLoginPressDown')}`}
            icon={IconName.CHEVRON_DOWN}
            backgroundColor={BackgroundColor.TRANSPARENT}
            forceFocus
            onPress={onGoToEmail}
          />
        </View>
      )}
    </View>
  );
}

const { WHITE_COLOR, TEXT_COLOR, SECONDARY_FONT } = getTheme();
const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingTop: em(7) },
  row: { flexDirection: 'row', alignItems: 'center', gap: Styles.GUTTER_XXLARGE },
  column: { gap: Styles.GUTTER },
  instruction: { color: TEXT_COLOR, fontFamily: SECONDARY_FONT },
  url: {
    color: WHITE_COLOR,
    fontSize: Styles.FONT_SIZE_BIGGER,
    fontWeight: 'bold',
    marginBottom: Styles.GUTTER_BIGGER,
  },
  failure: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: Styles.GUTTER_BIG },
  problem: { color: WHITE_COLOR, fontSize: Styles.FONT_SIZE_BIGGER, textAlign: 'center' },
  below: { alignItems: 'center' },
});
