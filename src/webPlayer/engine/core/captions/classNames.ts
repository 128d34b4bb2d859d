export const TEXT_CONTAINER_CLASSNAME = 'tk-text-track';
/**
 * Class of the box around a caption's text. The viewer's caption settings are applied to the elements
 * with this class.
 */
export const TEXT_WRAPPER_CLASSNAME = 'tk-text-track__wrapper';
/**
 * Class that is added to the box around all captions while the player ignores the positions that the
 * captions specify.
 */
export const TEXT_WRAPPER_CLASSNAME_DEFAULT = 'tk-text-track__wrapper--default';
export const TEXT_TRACK_TEXT_CLASSNAME = 'tk-text-track__text';
