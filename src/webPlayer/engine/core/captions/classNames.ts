export const TEXT_CONTAINER_CLASSNAME = 'tk-text-track';
/**
 * Class of the box around a caption's text. The viewer's caption settings style the box and the text by
 * their class names.
 */
export const TEXT_WRAPPER_CLASSNAME = 'tk-text-track__wrapper';
/**
 * Additional class of a caption's box if all captions are displayed in the same place, whatever
 * positions they specify.
 */
export const TEXT_WRAPPER_CLASSNAME_DEFAULT = 'tk-text-track__wrapper--default';
export const TEXT_TRACK_TEXT_CLASSNAME = 'tk-text-track__text';
