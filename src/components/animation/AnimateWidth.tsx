import { memo } from 'react';
import { isEqual } from '../../foundation/values';
import { AnimatingView } from './AnimatingView';
import { type AnimationProps, getViewProps } from './presetAnimations';
import { getWidthConfig } from './presets';

const MemoisedView = memo(AnimatingView, isEqual);

/**
 * A bar whose width is animated. The animation runs even on slow devices, because it shows the viewer
 * how much time is left.
 */
export const BaseAnimateWidth = (props: AnimationProps) => (
  <MemoisedView configs={[getWidthConfig(props)]} {...getViewProps(props)} />
);
export const AnimateWidth = memo(BaseAnimateWidth);
