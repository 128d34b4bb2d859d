/*
 * Matches the DASH MIME type in any letter case, even with parameters appended.
 */
import { CanPlaySource } from '../core/constants';

export const canPlayType = (contentType: string): CanPlaySource =>
  contentType.toLowerCase().includes('application/dash+xml')
    ? CanPlaySource.PROBABLY
    : CanPlaySource.NO;
