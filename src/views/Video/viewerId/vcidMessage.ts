import { stringEnum, type ValueOf } from '../../../foundation/stringEnum';
import type { Id } from '../../../lib/store/content/model';

export const VCIDPosition = stringEnum(
  'DYNAMIC',
  'TOP_RIGHT',
  'TOP_LEFT',
  'BOTTOM_RIGHT',
  'BOTTOM_LEFT',
  'CENTRE',
);
export type VCIDPosition = ValueOf<typeof VCIDPosition>;
export const VCIDVideoType = stringEnum('LIVE', 'VOD', 'ALL');
export const ExidFormat = stringEnum('LONG', 'SHORT');
export const VCIDExpiration = { BASE_EXPIRATION_TIME: 10_000 } as const;

/** A message of the service that makes the client display the viewer's id over the video. */
export interface VcidMessage {
  /**
   * The only video over which this message displays the viewer's id. If missing, the message isn't
   * limited to one video.
   */
  video?: Id;
  vcidType?: string;
  position?: VCIDPosition;
  /** Time for which the id is displayed, in seconds. */
  duration?: number;
  exidFormat?: string;
}

/** The video that is playing. */
export interface Content {
  id?: Id;
  type?: string;
}

export const isMessageFor = ({ video, vcidType }: VcidMessage, { id, type }: Content): boolean =>
  (video === undefined || video === id) &&
  (vcidType === undefined || vcidType === VCIDVideoType.ALL || vcidType === type);

/**
 * Maximum time for which a message can display the viewer's id, in seconds. Longer times are replaced
 * by the default.
 */
const MAX_DURATION_SECONDS = 24 * 60 * 60;

/**
 * Returns the time for which the id is displayed, in milliseconds. An invalid duration is replaced by
 * the default.
 */
export const getDisplayTimeMs = ({ duration }: VcidMessage): number =>
  typeof duration === 'number' && duration > 0 && duration <= MAX_DURATION_SECONDS
    ? 1000 * duration
    : VCIDExpiration.BASE_EXPIRATION_TIME;

/**
 * Returns the text that identifies a viewer on the screen: the subject of the session's token. Unless
 * the message requests the long format, only the part before the first "|" is returned.
 */
export const getExid = (subject: string, { exidFormat }: VcidMessage): string =>
  exidFormat === ExidFormat.LONG ? subject : subject.replace(/\|.*/s, '');
