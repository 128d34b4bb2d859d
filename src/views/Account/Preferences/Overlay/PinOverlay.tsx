import { StyleSheet, View } from 'react-native';
import { Text } from '../../../../components/Text';
import { getTheme } from '../../../../foundation/theme/theme';
import { useTranslate } from '../../../../localisation/context';
import { BUTTON_LABELS, TRANSLATION_LABELS, TTS_LABELS } from '../../../../localisation/labelKeys';
import { PinInput } from './PinInput';
import { PinOverlayMode, type PinOverlayPayload } from './pinOverlayMode';
import { usePinOverlay } from './usePinOverlay';

type Texts = Record<'heading' | 'action', string>;

const { PARENTAL_CONTROL, PROFILE_LOCK, PROFILE_LOCK_TOGGLE, PROFILE_LOCK_EDIT } = PinOverlayMode;
const heading = TRANSLATION_LABELS.ENABLE_PROFILE_PIN_PROTECTION_DESCRIPTION;
const toOpen: Texts = { heading, action: BUTTON_LABELS.SUBMIT };

/**
 * The overlay's texts: the first ones while the profile PIN or parental control is off, the second ones
 * while it is on.
 */
const texts: Record<PinOverlayMode, [off: Texts, on: Texts]> = {
  [PARENTAL_CONTROL]: [
    { heading: TTS_LABELS.ENTER_NEW_PIN, action: BUTTON_LABELS.ENABLE_PARENTAL_CONTROL },
    { heading: TTS_LABELS.ENTER_PIN, action: BUTTON_LABELS.DISABLE_PARENTAL_CONTOL },
  ],
  [PROFILE_LOCK_TOGGLE]: [
    { heading, action: BUTTON_LABELS.ENABLE_PROFILE_PIN_PROTECTION },
    { heading, action: BUTTON_LABELS.DISABLE_PROFILE_PIN_PROTECTION },
  ],
  [PROFILE_LOCK]: [toOpen, toOpen],
  [PROFILE_LOCK_EDIT]: [toOpen, toOpen],
};

export function PinOverlay({ payload }: { payload: PinOverlayPayload }) {
  const { translate } = useTranslate();
  const { heading, action } = texts[payload.pinType][payload.isPinLocked ? 1 : 0];
  return (
    <>
      {/* Hide the screen below, which would be visible between the keys of the number pad. */}
      <View style={[StyleSheet.absoluteFill, { backgroundColor: getTheme().BACKGROUND_COLOR }]} />
      <Text heading style={{ textAlign: 'center' }}>
        {translate(heading)}
      </Text>
      <PinInput buttonLabel={action} {...usePinOverlay(payload)} />
    </>
  );
}
