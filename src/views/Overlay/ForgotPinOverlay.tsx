import { Text } from '../../components/Text';
import { useTranslate } from '../../localisation/context';
import { TTS_LABELS } from '../../localisation/labelKeys';
import { type OverlayPayload, useClose } from './useClose';
import { useMutedRootBackButton } from './useMutedRootBackButton';

/** Says that a mail is on its way; the back key closes it. */
export function ForgotPinOverlay({ payload }: { payload: OverlayPayload }) {
  const { translate } = useTranslate();
  useClose(payload);
  useMutedRootBackButton();
  return <Text heading>{translate(TTS_LABELS.FORGOT_PIN_EMAIL_SENT)}</Text>;
}
