/** Length of a jump by an arrow key, a media key or a button without a number, in seconds. */
export const SHORT_JUMP_SECONDS = 10;

/**
 * Length of a jump by the buttons whose icons contain this number, in seconds. The labels `rewind` and
 * `fastForward` mention the number as well.
 */
export const LONG_JUMP_SECONDS = 30;
