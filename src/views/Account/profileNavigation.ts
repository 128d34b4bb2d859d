import type { ValueOf } from '../../foundation/stringEnum';
import { navigate } from '../../navigation/navigator';
import { ROUTE_NAMES, STACK_NAMES } from '../../navigation/routes';

export const EditType = { EDIT: 'edit', CREATE: 'create' } as const;
export type EditType = ValueOf<typeof EditType>;

export interface EditProfileParams {
  /** Id of the profile. Undefined for a new profile. */
  id?: string;
  editType: EditType;
}

export const navigateToEditor = (params: EditProfileParams) =>
  navigate(STACK_NAMES.Profile, { screen: ROUTE_NAMES.EditProfile, params });

/** Navigates back to "Who's watching?" and closes the screens above it, such as the profile editor. */
export const navigateToProfiles = () =>
  navigate(STACK_NAMES.Profile, { screen: ROUTE_NAMES.SelectProfile, pop: true });
