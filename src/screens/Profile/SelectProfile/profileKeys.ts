import { FocusKeys } from '../../../focus/focusKeys';

/**
 * Returns the focus key of a profile on "Who's watching?". `editKeyOf` returns the key of the edit
 * button above the profile.
 */
export const profileKeyOf = (profileId: string, index: number) =>
  `${FocusKeys.SELECT_PROFILE}-${profileId}-${index}`;
export const editKeyOf = (profileKey: string) => `${profileKey}-${FocusKeys.EDIT_AVATAR_ICON}`;
