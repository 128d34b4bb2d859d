import { memo } from 'react';
import { isEqual } from '../../foundation/values';
import { LazyComponent } from '../LazyComponent';
import { type AnimatedViewProps, FinalStateView } from './FinalStateView';
import { shouldAnimate } from './switches';

export const ANIMATION_COMPONENT_TYPES = { TEXT: 0, VIEW: 1 } as const;

interface Props extends AnimatedViewProps {
  type?: (typeof ANIMATION_COMPONENT_TYPES)[keyof typeof ANIMATION_COMPONENT_TYPES];
}

// Sets that draw the end at once need not load what moves a view.
const AnimatedOrEnded = shouldAnimate
  ? LazyComponent(async () => ({ default: (await import('./AnimatingView')).AnimatingView }))
  : FinalStateView;

/** A view that is animated where the set is fast enough, and drawn as it ends where not. */
export const Animation = memo(function Animation(props: Props) {
  const { type = ANIMATION_COMPONENT_TYPES.VIEW, ...drawn } = props;
  return type === ANIMATION_COMPONENT_TYPES.VIEW ? <AnimatedOrEnded {...drawn} /> : null;
  // Wrappers make an equal list of configurations at every drawing.
}, isEqual);
