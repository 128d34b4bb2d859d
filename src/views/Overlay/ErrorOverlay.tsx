import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '../../components/Button';
import { BackgroundColor } from '../../components/buttonColors';
import { Text } from '../../components/Text';
import { TextToSpeech } from '../../focus/textToSpeech';
import { Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import { ERROR_CODES, getOverlayMessage, getOverlayTitle } from '../../lib/store/overlay/errors';
import { useTranslate } from '../../localisation/context';
import { TRANSLATION_LABELS } from '../../localisation/labelKeys';
import { navigateToHome } from '../../navigation/navigator';
import { onConnectivityChange } from '../../platform/connectivity';
import { type OverlayPayload, useClose } from './useClose';
import { useMutedRootBackButton } from './useMutedRootBackButton';

export interface ErrorOverlayPayload extends OverlayPayload {
  code?: ERROR_CODES;
  goBackButton?: boolean;
  /** Called when "Go back" is pressed. Without this callback, the button opens Home. */
  goBackCallback?: () => void;
  closeButton?: boolean;
  /** Details for support, displayed below the buttons. */
  metadata?: { error?: unknown };
}

/**
 * An error message above the current screen. The message that the device is offline closes as soon as
 * the device is online again.
 */
export function ErrorOverlay({ payload }: { payload: ErrorOverlayPayload }) {
  const { code, goBackButton = true, closeButton = true, goBackCallback, metadata } = payload;
  const close = useClose(payload);
  const { translate } = useTranslate();
  const title = translate(getOverlayTitle(code));
  const message = translate(getOverlayMessage(code));
  useMutedRootBackButton();
  const closeIfOffline = useEffectEvent(() => {
    if (code === ERROR_CODES.OFFLINE) close();
  });
  useEffect(() => onConnectivityChange((isOnline) => isOnline && closeIfOffline()), []);
  useEffect(() => {
    TextToSpeech.cancel();
    TextToSpeech.speak(`${title}. ${message}`, undefined, { readFirst: true, forceRead: true });
  }, [title, message]);

  return (
    <View style={styles.column}>
      <Text level={1} style={styles.title}>
        {title}
      </Text>
      <Text style={[styles.message, { fontFamily: getTheme().SECONDARY_FONT }]}>{message}</Text>
      {goBackButton && (
        <Button
          label={TRANSLATION_LABELS.GO_BACK}
          backgroundColor={BackgroundColor.PRIMARY}
          forceFocus={!closeButton}
          isFocusRestorable={false}
          onPress={() => (goBackCallback ? goBackCallback() : navigateToHome())}
          style={styles.button}
        />
      )}
      {closeButton && (
        <Button
          label={TRANSLATION_LABELS.CLOSE}
          backgroundColor={BackgroundColor.PRIMARY}
          forceFocus
          isFocusRestorable={false}
          onPress={close}
          style={styles.button}
        />
      )}
      {metadata && <Text style={styles.detail}>{`ERR : ${metadata.error}`}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { width: '60%', alignItems: 'center' },
  title: { marginBottom: Styles.GUTTER, fontSize: Styles.FONT_SIZE_TITLE, textAlign: 'center' },
  message: {
    marginBottom: Styles.GUTTER_BIGGER,
    fontSize: Styles.FONT_SIZE_BIGGER,
    textAlign: 'center',
  },
  button: { minWidth: Styles.LARGE_BUTTON_WIDTH },
  detail: { marginTop: Styles.GUTTER, fontSize: Styles.FONT_SIZE_SMALL },
});
