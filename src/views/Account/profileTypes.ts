import type { ValueOf } from '../../foundation/sameNames';
import { navigate } from '../../navigation/navigator';
import { ROUTE_NAMES, STACK_NAMES } from '../../navigation/routes';
import type { OverlayPayload } from '../Overlay/useClose';

/** What the choice of profiles, their editor and the PIN tell each other. */

export const EditType = { EDIT: 'edit', CREATE: 'create' } as const;
export type EditType = ValueOf<typeof EditType>;

export interface EditProfileParams {
  /** None for a new profile. */
  id?: string;
  editType: EditType;
}

export const navigateToEditor = (params: EditProfileParams) =>
  navigate(STACK_NAMES.Profile, { screen: ROUTE_NAMES.EditProfile, params });

/** Back from the editor, and from what lies over it. */
export const navigateToProfiles = () =>
  navigate(STACK_NAMES.Profile, { screen: ROUTE_NAMES.SelectProfile, pop: true });

/** What a right PIN does. */
export const PinOverlayMode = {
  PARENTAL_CONTROL: 0,
  PROFILE_LOCK: 1,
  PROFILE_LOCK_TOGGLE: 2,
  PROFILE_LOCK_EDIT: 3,
} as const;
export type PinOverlayMode = ValueOf<typeof PinOverlayMode>;

export interface PinOverlayPayload extends OverlayPayload {
  pinType: PinOverlayMode;
  /** Whether what the PIN switches is on now. */
  isPinLocked?: boolean;
  /** The profile that is opened or edited. */
  profileId?: string;
  editType?: EditType;
}
