import type { SvgIconProps } from '../createIcon';
import { LeftArrow } from './LeftArrow';

const turned = { transform: [{ rotateY: '180deg' }] };

export const RightArrow = (props: SvgIconProps) => <LeftArrow {...props} style={turned} />;
