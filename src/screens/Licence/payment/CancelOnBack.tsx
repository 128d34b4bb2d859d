import { BackPressComponent } from '../../../focus/BackPressComponent';
import { absorbBackKey } from '../../../platform/remote';
import type { PaymentProps } from './PaymentProps';

/** Lets the back key return to the plans before the viewer has paid. */
export const CancelOnBack = ({ onEnd }: Pick<PaymentProps, 'onEnd'>) => (
  <BackPressComponent
    callback={() => {
      absorbBackKey();
      onEnd();
      return true;
    }}
  />
);
