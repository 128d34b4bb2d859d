import type { ValueOf } from '../../../../foundation/stringEnum';
import type { OverlayPayload } from '../../../Overlay/useClose';
import type { EditType } from '../../profileNavigation';

/**
 * What the viewer needs the PIN for:
 * - `PARENTAL_CONTROL`: to turn parental control on or off
 * - `PROFILE_LOCK`: to watch with another profile
 * - `PROFILE_LOCK_TOGGLE`: to set or remove the profile PIN
 * - `PROFILE_LOCK_EDIT`: to edit or create a profile
 */
export const PinOverlayMode = {
  PARENTAL_CONTROL: 0,
  PROFILE_LOCK: 1,
  PROFILE_LOCK_TOGGLE: 2,
  PROFILE_LOCK_EDIT: 3,
} as const;
export type PinOverlayMode = ValueOf<typeof PinOverlayMode>;

export interface PinOverlayPayload extends OverlayPayload {
  pinType: PinOverlayMode;
  /** Whether the feature that `pinType` stands for is on: parental control or the profile PIN. */
  isPinLocked?: boolean;
  /** Id of the profile that the viewer wants to open or edit. */
  profileId?: string;
  editType?: EditType;
}
