/** Length of a jump by the arrow keys and the media keys, in seconds. */
export const SHORT_JUMP_SECONDS = 10;

/**
 * Length of a jump by the buttons for rewinding and fast-forwarding, in seconds. Their icons and labels
 * contain this number.
 */
export const LONG_JUMP_SECONDS = 30;
