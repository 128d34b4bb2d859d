import { FocusKeys } from '../../../focus/focusKeys';

/** The focus key of a viewer's face, and that of the button over it. */
export const profileKeyOf = (profileId: string, index: number) =>
  `${FocusKeys.SELECT_PROFILE}-${profileId}-${index}`;
export const editKeyOf = (profileKey: string) => `${profileKey}-${FocusKeys.EDIT_AVATAR_ICON}`;
