import type { MediaInfo } from 'dashjs';
import { merge, type Subscription } from 'rxjs';
import { TextTrackController, type TextTrackOptions } from '../core/captions/TextTrackController';
import type { PlayerTextTrack } from '../core/types';
import type { DashEngine } from './DashEngine';

/**
 * The text tracks of a DASH video: those that dash.js adds to the video element from the stream, and
 * those that the player adds from separate files.
 */
export class DashTextTrackController extends TextTrackController {
  private readonly dash: DashEngine;
  private readonly subscription: Subscription;

  constructor({ dash, ...options }: TextTrackOptions & { dash: DashEngine }) {
    super(options);
    this.dash = dash;
    this.subscription = merge(
      dash.when('allTextTracksAdded'),
      dash.when('periodSwitchCompleted'),
    ).subscribe(this.handleTracksAdded);
  }

  override destroy() {
    this.subscription.unsubscribe();
    super.destroy();
  }

  /**
   * Called when dash.js has added text tracks, which it does for each period. Restores the viewer's
   * choice, because dash.js displays new tracks at once.
   */
  private readonly handleTracksAdded = () => {
    this.applySelection();
    this.changed.next();
  };

  /**
   * Returns the current text tracks of the video element. Leaves out those of earlier periods, which
   * dash.js doesn't remove.
   */
  protected override getElementTracks() {
    const isAddedByPlayer = ({ kind, label, language }: TextTrack) =>
      this.getTextTrackSrc(kind, label, language) !== undefined;
    return super
      .getElementTracks()
      .filter((track) => isAddedByPlayer(track) || this.findDashTrack(track));
  }

  protected override activateTrack(track: TextTrack, tracks: TextTrack[]) {
    const dashTrack = this.findDashTrack(track);
    if (dashTrack) this.dash.setTextTrack(dashTrack);
    // Disable the other tracks only after `setTextTrack`, which changes their modes as well.
    for (const other of tracks) if (other !== track) super.deactivateTrack(other);
    super.activateTrack(track, tracks);
  }

  protected override deactivateTrack(track: TextTrack) {
    const dashTrack = this.findDashTrack(track);
    if (dashTrack) this.dash.stopTextTrack(dashTrack);
    super.deactivateTrack(track);
  }

  protected override parseTextTrack(track: TextTrack): PlayerTextTrack {
    const dashTrack = this.findDashTrack(track);
    if (!dashTrack) return super.parseTextTrack(track);
    const { localizationService } = this.options;
    const language = dashTrack.lang || track.language;
    return {
      kind: track.kind,
      label: localizationService.formatLanguageLabel('text', language, dashTrack.labels[0]?.text),
      lang: localizationService.formatLanguageCode('text', language),
    };
  }

  /**
   * Returns the dash.js track for a text track of the video element. Undefined for tracks from separate
   * files and for tracks of earlier periods.
   */
  private findDashTrack({ kind, label, language }: TextTrack): MediaInfo | undefined {
    if (this.getTextTrackSrc(kind, label, language)) return undefined;
    // Find the dash.js track by its id, because dash.js uses the id as the label of the text track.
    return this.dash
      .getTracks('text')
      .find(({ id, lang }) => String(id ?? label) === label && (lang || language) === language);
  }
}
