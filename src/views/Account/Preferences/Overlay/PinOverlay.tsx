import { Text } from '../../../../components/Text';
import { useTranslate } from '../../../../localisation/context';
import { useClose } from '../../../Overlay/useClose';
import type { PinOverlayPayload } from '../../profileTypes';

export function PinOverlay({ payload }: { payload: PinOverlayPayload }) {
  const { translate } = useTranslate();
  useClose(payload);
  return <Text heading>{translate('notImplemented')}</Text>;
}
