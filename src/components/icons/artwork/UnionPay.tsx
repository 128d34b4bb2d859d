import { Path, Rect } from 'react-native-svg';
import { createPaymentCardIcon } from '../createPaymentCardIcon';
import { TextPaths } from '../TextPaths';

const panel = (left: number) =>
  `M${left + 130} 40h190a36 36 0 0 1 35 44l-74 340a46 46 0 0 1-45 36H${left + 46}a36 36 0 0 1-35-44l74-340a46 46 0 0 1 45-36z`;

/** The brand's name across three slanted panels, on a white card. */
export const UnionPay = createPaymentCardIcon(
  <>
    <Rect width={780} height={500} rx={40} fill="#fff" />
    <Path fill="#d10429" d={panel(30)} />
    <Path fill="#022e64" d={panel(210)} />
    <Path fill="#076f74" d={panel(390)} />
    <TextPaths box={[110, 190, 560, 110]} slant={12} fill="#fefefe">
      UnionPay
    </TextPaths>
  </>,
);
