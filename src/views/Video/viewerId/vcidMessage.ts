import { sameNames, type ValueOf } from '../../../foundation/sameNames';
import type { Id } from '../../../lib/store/content/model';

export const VCIDPosition = sameNames(
  'DYNAMIC',
  'TOP_RIGHT',
  'TOP_LEFT',
  'BOTTOM_RIGHT',
  'BOTTOM_LEFT',
  'CENTRE',
);
export type VCIDPosition = ValueOf<typeof VCIDPosition>;
export const VCIDVideoType = sameNames('LIVE', 'VOD', 'ALL');
export const ExidFormat = sameNames('LONG', 'SHORT');
export const VCIDExpiration = { BASE_EXPIRATION_TIME: 10_000 } as const;

/** Asks for the viewer's id over the picture. */
export interface VcidMessage {
  /** Only over this video, and only over videos of this type. */
  video?: Id;
  vcidType?: string;
  position?: VCIDPosition;
  /** In seconds. */
  duration?: number;
  exidFormat?: string;
}

/** What plays. */
export interface Content {
  id?: Id;
  type?: string;
}

export const isMeant = ({ video, vcidType }: VcidMessage, { id, type }: Content): boolean =>
  (video === undefined || video === id) &&
  (vcidType === undefined || vcidType === VCIDVideoType.ALL || vcidType === type);

/** Nobody watches longer, and no timer could wait much longer. */
const LONGEST = 24 * 60 * 60;

/** How long the id is shown, in milliseconds. */
export const getDisplayTime = ({ duration }: VcidMessage): number =>
  typeof duration === 'number' && duration > 0 && duration <= LONGEST
    ? 1000 * duration
    : VCIDExpiration.BASE_EXPIRATION_TIME;

/** What is written of the token's subject; behind a "|" it says more than one needs to know. */
export const getExid = (subject: string, { exidFormat }: VcidMessage): string =>
  exidFormat === ExidFormat.LONG ? subject : subject.replace(/\|.*/s, '');
