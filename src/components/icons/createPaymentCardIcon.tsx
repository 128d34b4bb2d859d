import type { ReactNode } from 'react';
import { Svg } from 'react-native-svg';
import type { SvgIconProps } from './createIcon';

/**
 * The mark of a payment card. It keeps its own colours and proportions; a colour that the caller
 * gives reaches only the shapes that have none.
 */
export const createPaymentCardIcon =
  (shapes: ReactNode, viewBox = '0 0 780 500') =>
  (props: SvgIconProps) => (
    <Svg {...props} viewBox={viewBox}>
      {shapes}
    </Svg>
  );
