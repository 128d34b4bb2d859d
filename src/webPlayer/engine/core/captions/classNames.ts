export const TEXT_CONTAINER_CLASSNAME = 'tk-text-track';
/** The window behind a text. The viewer's choice of a look reaches both by these names. */
export const TEXT_WRAPPER_CLASSNAME = 'tk-text-track__wrapper';
/** All captions in one place, wherever their cues want to be. */
export const TEXT_WRAPPER_CLASSNAME_DEFAULT = 'tk-text-track__wrapper--default';
export const TEXT_TRACK_TEXT_CLASSNAME = 'tk-text-track__text';
