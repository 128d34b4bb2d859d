import { memo } from 'react';
import { isEqual } from '../../foundation/values';
import { LazyComponent } from '../LazyComponent';
import { type AnimatedViewProps, FinalStateView } from './FinalStateView';
import { shouldAnimate } from './switches';

export const ANIMATION_COMPONENT_TYPES = { TEXT: 0, VIEW: 1 } as const;

interface Props extends AnimatedViewProps {
  type?: (typeof ANIMATION_COMPONENT_TYPES)[keyof typeof ANIMATION_COMPONENT_TYPES];
}

// Load the code for animations only if the device displays them.
const AnimatedOrFinalView = shouldAnimate
  ? LazyComponent(async () => ({ default: (await import('./AnimatingView')).AnimatingView }))
  : FinalStateView;

/**
 * A view that is animated on platforms that support it. On all others, it is rendered directly in the
 * final state of its animations.
 */
export const Animation = memo(function Animation(props: Props) {
  const { type = ANIMATION_COMPONENT_TYPES.VIEW, ...viewProps } = props;
  return type === ANIMATION_COMPONENT_TYPES.VIEW ? <AnimatedOrFinalView {...viewProps} /> : null;
  // Compare the props by value: callers create a new but equal `configs` list at each render.
}, isEqual);
