import { SCALE_SIZE } from '../focus/focusKeys';

export const focusAnimationConfig = {
  /** Duration of the animation, in milliseconds. */
  duration: 500,
  activeScale: { button: SCALE_SIZE, textInput: SCALE_SIZE },
};
