import equal from 'fast-deep-equal/es6/react';
import { memo } from 'react';
import { MovingView } from './MovingView';
import { type AnimationProps, viewOf } from './presetAnimations';
import { getWidthConfig } from './presets';

const MemoisedView = memo(MovingView, equal);

/** Moves on every set: what fills says how long something still takes. */
export const BaseAnimateWidth = (props: AnimationProps) => (
  <MemoisedView configs={[getWidthConfig(props)]} {...viewOf(props)} />
);
export const AnimateWidth = memo(BaseAnimateWidth);
