import { memo } from 'react';
import { isEqual } from '../../foundation/values';
import { AnimatingView } from './AnimatingView';
import { type AnimationProps, viewOf } from './presetAnimations';
import { getWidthConfig } from './presets';

const MemoisedView = memo(AnimatingView, isEqual);

/** Moves on every set: what fills says how long something still takes. */
export const BaseAnimateWidth = (props: AnimationProps) => (
  <MemoisedView configs={[getWidthConfig(props)]} {...viewOf(props)} />
);
export const AnimateWidth = memo(BaseAnimateWidth);
