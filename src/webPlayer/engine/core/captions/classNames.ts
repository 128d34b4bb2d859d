/** The container, which the page brings; the viewer's choice of a look reaches what lies in it. */
export const TEXT_CONTAINER_CLASSNAME = 'tk-text-track';
/** The window behind the texts. */
export const TEXT_WRAPPER_CLASSNAME = 'tk-text-track__wrapper';
export const TEXT_TRACK_TEXT_CLASSNAME = 'tk-text-track__text';
