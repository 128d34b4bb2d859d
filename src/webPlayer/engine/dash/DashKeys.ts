import type { SessionToken } from 'dashjs';
import type { DashEngine } from './DashEngine';
import { type KeyStatuses, parseDrmStatusKeyId } from './keyIds';

/**
 * Remembers the key systems that were used for a video, and reads the statuses of its decryption keys.
 */
export class DashKeys {
  /**
   * The key systems that were used for the video, latest first. `reset` keeps this list: when the video
   * is reloaded because a key system has failed, that key system must be left out.
   */
  private readonly selectedKeySystems: string[] = [];
  private readonly sessions = new Set<SessionToken>();

  constructor(private readonly dash: DashEngine) {}

  getSelectedKeySystem(): string | undefined {
    return this.selectedKeySystems[0];
  }

  updateKeySystemSelected(keySystem?: string | null) {
    if (keySystem) this.selectedKeySystems.unshift(keySystem);
  }

  addSession(session: SessionToken) {
    this.sessions.add(session);
  }

  /**
   * Returns the status of each decryption key, or undefined until each DRM session of the video has
   * reported its keys.
   */
  getStatuses(): KeyStatuses | undefined {
    if (this.sessions.size === 0) return undefined;
    const statuses: KeyStatuses = {};
    for (const session of this.sessions) {
      const known = session.getKeyStatuses();
      if (known.size === 0) return undefined;
      known.forEach((status, keyId) => {
        statuses[parseDrmStatusKeyId(keyId, this.getSelectedKeySystem())] = status;
      });
    }
    return statuses;
  }

  /** Whether the video is available for a key system that hasn't been tried yet. */
  hasAnotherKeySystem(): boolean {
    const track = this.dash.getCurrentTrack('video') ?? this.dash.getCurrentTrack('audio');
    const offered = new Set(track && this.dash.getOfferedKeySystems(track));
    return offered.size > this.selectedKeySystems.length;
  }

  reset() {
    this.sessions.clear();
  }
}
