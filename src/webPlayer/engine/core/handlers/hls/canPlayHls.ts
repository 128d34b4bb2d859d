import { CanPlaySource } from '../../constants';

const playlists = /^(application|audio)\/(vnd\.apple\.|x-)?mpegurl\b/i;

/**
 * Wherever a page may feed the picture itself, its engine does more than the browser, which often
 * knows such streams, too. Only Apple's browsers play those protected with FairPlay, by themselves.
 */
export const canPlayHls = (contentType: string): CanPlaySource =>
  playlists.test(contentType) && 'MediaSource' in globalThis && !('WebKitMediaKeys' in globalThis)
    ? CanPlaySource.PROBABLY
    : CanPlaySource.NO;
