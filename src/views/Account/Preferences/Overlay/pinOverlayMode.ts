import type { ValueOf } from '../../../../foundation/sameNames';
import type { OverlayPayload } from '../../../Overlay/useClose';
import type { EditType } from '../../profileNavigation';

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
