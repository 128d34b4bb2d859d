import { SCALE_SIZE } from '../focus/focusKeys';

/** How controls answer when the focus comes and goes. */
export const focusAnimationConfig = {
  /** In milliseconds. */
  duration: 500,
  activeScale: { button: SCALE_SIZE, textInput: SCALE_SIZE },
};
