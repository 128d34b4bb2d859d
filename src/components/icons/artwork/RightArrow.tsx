import type { DrawingProps } from '../drawing';
import { LeftArrow } from './LeftArrow';

const turned = { transform: [{ rotateY: '180deg' }] };

/** A chevron pointing right. */
export const RightArrow = (props: DrawingProps) => <LeftArrow {...props} style={turned} />;
