/** The window behind a text. The viewer's choice of a look reaches both by these names. */
export const TEXT_WRAPPER_CLASSNAME = 'tk-text-track__wrapper';
export const TEXT_TRACK_TEXT_CLASSNAME = 'tk-text-track__text';
