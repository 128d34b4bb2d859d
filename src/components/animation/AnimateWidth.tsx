import { memo } from 'react';
import { isEqual } from '../../foundation/values';
import { AnimatingView } from './AnimatingView';
import { type AnimationProps, getViewProps } from './presetAnimations';
import { getWidthConfig } from './presets';

const MemoisedView = memo(AnimatingView, isEqual);

/**
 * A view whose width is animated, such as a bar that fills. Unlike other animations, it runs on every
 * device, because the width shows how much time is left.
 */
export const BaseAnimateWidth = (props: AnimationProps) => (
  <MemoisedView configs={[getWidthConfig(props)]} {...getViewProps(props)} />
);
export const AnimateWidth = memo(BaseAnimateWidth);
