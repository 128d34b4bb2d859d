import { BackPressComponent } from '../../../../focus/BackPressComponent';
import { useTranslate } from '../../../../localisation/context';
import { PaymentLoader } from '../PaymentLoader';
import type { PaymentProps } from '../PaymentProps';
import { useXboxPurchase } from './useXboxPurchase';

/** The progress of a purchase on Xbox. The back key has no effect until the purchase has ended. */
export function XboxPayment(props: PaymentProps) {
  const { translate } = useTranslate();
  const progress = useXboxPurchase(props);
  return (
    <>
      <BackPressComponent callback={() => true} />
      <PaymentLoader text={progress && translate(progress)} />
    </>
  );
}
