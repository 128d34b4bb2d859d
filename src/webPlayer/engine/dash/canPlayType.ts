import { CanPlaySource } from '../core/constants';

const SMOOTH = 'application/vnd.ms-sstr+xml';
const accepted = ['application/dash+xml', SMOOTH];

export const isSmoothStreaming = (contentType: string) =>
  contentType.toLowerCase().includes(SMOOTH);

export const canPlayType = (contentType: string): CanPlaySource =>
  accepted.some((one) => contentType.toLowerCase().includes(one))
    ? CanPlaySource.PROBABLY
    : CanPlaySource.NO;
