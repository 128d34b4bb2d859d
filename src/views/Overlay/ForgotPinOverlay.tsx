import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '../../components/Button';
import { BackgroundColor } from '../../components/buttonColors';
import { Loader } from '../../components/Loader';
import { Text } from '../../components/Text';
import { FocusKeys } from '../../focus/focusKeys';
import { em, Styles } from '../../foundation/theme/metrics';
import { useTranslate } from '../../localisation/context';
import { ALERTS, TTS_LABELS } from '../../localisation/labelKeys';
import { type OverlayPayload, useClose } from './useClose';
import { useMutedRootBackButton } from './useMutedRootBackButton';

interface Payload extends OverlayPayload {
  /**
   * Requests an e-mail with which the viewer can set a new PIN. Returns undefined after success,
   * otherwise the label key of an error message.
   */
  requestEmail(): Promise<string | undefined>;
}

/**
 * Requests an e-mail with which the viewer can set a new PIN, and displays a confirmation or an error
 * message.
 */
export function ForgotPinOverlay({ payload }: { payload: Payload }) {
  const { requestEmail } = payload;
  const { translate } = useTranslate();
  const [resultLabel, setResultLabel] = useState<string>();
  const close = useClose(payload);
  useMutedRootBackButton();
  useEffect(() => {
    requestEmail().then((problem) => setResultLabel(problem ?? TTS_LABELS.FORGOT_PIN_EMAIL_SENT));
  }, [requestEmail]);

  if (!resultLabel) return <Loader />;
  return (
    <View style={styles.column}>
      <Text heading style={styles.text}>
        {translate(resultLabel)}
      </Text>
      <Button
        focusKey={FocusKeys.OVERLAY_GENERIC_ACTION}
        label={ALERTS.OK}
        backgroundColor={BackgroundColor.PRIMARY}
        forceFocus
        isFocusRestorable={false}
        onPress={close}
        style={styles.button}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  column: { width: '60%', alignItems: 'center' },
  text: { textAlign: 'center' },
  button: { minWidth: em(9), marginTop: Styles.GUTTER_BIG },
});
