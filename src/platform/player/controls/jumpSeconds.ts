/** How far a key leads, and a button that bears no number. */
export const SHORT_JUMP = 10;

/** How far a button leads whose icon says so; the texts `rewind` and `fastForward` say it, too. */
export const LONG_JUMP = 30;
