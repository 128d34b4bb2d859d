import { CanPlaySource } from '../../constants';

const playlists = /^(application|audio)\/(vnd\.apple\.|x-)?mpegurl\b/i;

/**
 * Accepts HLS if the browser supports Media Source Extensions. Leaves out Safari, because only Safari's
 * own player supports FairPlay.
 */
export const canPlayHls = (contentType: string): CanPlaySource =>
  playlists.test(contentType) && 'MediaSource' in globalThis && !('WebKitMediaKeys' in globalThis)
    ? CanPlaySource.PROBABLY
    : CanPlaySource.NO;
