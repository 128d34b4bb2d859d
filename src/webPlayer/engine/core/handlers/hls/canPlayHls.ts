import { CanPlaySource } from '../../constants';

const playlists = /^(application|audio)\/(vnd\.apple\.|x-)?mpegurl\b/i;

/**
 * Accepts HLS in all browsers that support Media Source Extensions, even if the browser plays HLS
 * itself: hls.js offers more control. Safari is the exception, because only its own player supports
 * FairPlay.
 */
export const canPlayHls = (contentType: string): CanPlaySource =>
  playlists.test(contentType) && 'MediaSource' in globalThis && !('WebKitMediaKeys' in globalThis)
    ? CanPlaySource.PROBABLY
    : CanPlaySource.NO;
