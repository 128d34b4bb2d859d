/*
 * Builds the licence headers for streams that dash.js plays. The current tracks decide whether
 * headers are sent at all, and the key ids then come from all audio and video tracks.
 */
import type { KeySystem } from '../core/constants';
import { HandlerDrmBase } from './HandlerDrmBase';
import { licenceHeaders } from './licenceHeaders';

interface ContentProtection {
  value?: string | null;
  cencDefaultKid?: string | null;
}
interface Track {
  contentProtection?: ContentProtection[] | null;
}

/** The methods of dash.js with which the key ids of a stream are found. */
export interface DashTracks {
  getCurrentTrackFor: (type: 'audio' | 'video') => Track | null | undefined;
  getTracksFor: (type: 'audio' | 'video') => Track[];
}

/** Returns the `ContentProtection` entry that applies to all key systems. It contains the key id. */
const getCommonEncryption = ({ contentProtection }: Track) =>
  contentProtection?.find(({ value }) => value === 'cenc' || value === 'cbcs');

export class DashHandlerDrm extends HandlerDrmBase {
  constructor(
    private readonly getEngine: () => DashTracks | undefined,
    authorisationToken: string,
    keySystem: KeySystem,
  ) {
    super(authorisationToken, keySystem);
  }

  override getHeaders() {
    const engine = this.getEngine();
    // The empty list makes `flatMap` drop a type without a current track.
    const tracks = (['video', 'audio'] as const).flatMap(
      (type) => engine?.getCurrentTrackFor(type) ?? [],
    );
    // Only tracks that are known to lack a common encryption entry suppress the headers. Without
    // any current track, the headers are still sent.
    if (tracks.length > 0 && !tracks.some(getCommonEncryption)) return {};
    return licenceHeaders(this.getAuthorizationToken(), this.getKeySystem(), this.getKeyIds());
  }

  /**
   * Collects the ids of every quality, not just the current one. Entries without an id are
   * dropped, but duplicates stay.
   */
  private getKeyIds() {
    const engine = this.getEngine();
    const tracks = engine ? [...engine.getTracksFor('audio'), ...engine.getTracksFor('video')] : [];
    return tracks.flatMap((track) => getCommonEncryption(track)?.cencDefaultKid || []);
  }
}
