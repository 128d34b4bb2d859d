import { SCALE_SIZE } from '../focus/focusKeys';

/** How controls are animated when they get or lose the focus. */
export const focusAnimationConfig = {
  /** Duration of the animation, in milliseconds. */
  duration: 500,
  activeScale: { button: SCALE_SIZE, textInput: SCALE_SIZE },
};
