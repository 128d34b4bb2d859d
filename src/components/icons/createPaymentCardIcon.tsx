import type { ReactNode } from 'react';
import { Svg } from 'react-native-svg';
import type { SvgIconProps } from './createIcon';

/**
 * Creates an icon with the logo of a payment card. The logo keeps its colours and proportions: `fill`
 * affects only shapes without a colour.
 */
export const createPaymentCardIcon =
  (shapes: ReactNode, viewBox = '0 0 780 500') =>
  (props: SvgIconProps) => (
    <Svg {...props} viewBox={viewBox}>
      {shapes}
    </Svg>
  );
