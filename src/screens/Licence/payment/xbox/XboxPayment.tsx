import { BackPressComponent } from '../../../../focus/BackPressComponent';
import { useTranslate } from '../../../../localisation/context';
import type { PaymentProps } from '../PaymentProps';
import { PaymentWait } from '../PaymentWait';
import { useXboxPurchase } from './useXboxPurchase';

/** Says how far the purchase is. Nobody leaves in the middle of it. */
export function XboxPayment(props: PaymentProps) {
  const { translate } = useTranslate();
  const progress = useXboxPurchase(props);
  return (
    <>
      <BackPressComponent callback={() => true} />
      <PaymentWait text={progress && translate(progress)} />
    </>
  );
}
