import type { SessionToken } from 'dashjs';
import type { DashEngine } from './DashEngine';
import { type KeyStatuses, parseDrmStatusKeyId } from './keyIds';

/** Which key systems a video was decrypted with, and what became of its keys. */
export class DashKeys {
  /** The newest first. They stay when the video is loaded anew without the one that failed. */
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

  /** The engine opens several sessions for one video. Nothing while one of them has no answer. */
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

  /** Whether the video was offered for a key system that has not been tried. */
  hasAnotherKeySystem(): boolean {
    const track = this.dash.getCurrentTrack('video') ?? this.dash.getCurrentTrack('audio');
    const offered = new Set(track && this.dash.getOfferedKeySystems(track));
    return offered.size > this.selectedKeySystems.length;
  }

  reset() {
    this.sessions.clear();
  }
}
