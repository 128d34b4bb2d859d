import type { MediaInfo } from 'dashjs';
import { merge, type Subscription } from 'rxjs';
import { TextTrackController, type TextTrackOptions } from '../core/captions/TextTrackController';
import type { PlayerTextTrack } from '../core/types';
import type { DashEngine } from './DashEngine';

/**
 * Captions of a stream. The engine puts its own into the element, where others may stand beside them
 * that it knows nothing of.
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

  /** The engine shows each new track at once, and makes new ones for each part of a stream. */
  private readonly handleTracksAdded = () => {
    this.applySelection();
    this.changed.next();
  };

  /** The element keeps those of parts that are over. */
  protected override getElementTracks() {
    const isOwn = ({ kind, label, language }: TextTrack) =>
      this.getTextTrackSrc(kind, label, language) !== undefined;
    return super.getElementTracks().filter((track) => isOwn(track) || this.findKnown(track));
  }

  protected override activateTrack(track: TextTrack, tracks: TextTrack[]) {
    const known = this.findKnown(track);
    if (known) this.dash.setTextTrack(known);
    // The engine changes the modes of the others, too.
    for (const other of tracks) if (other !== track) super.deactivateTrack(other);
    super.activateTrack(track, tracks);
  }

  protected override deactivateTrack(track: TextTrack) {
    const known = this.findKnown(track);
    if (known) this.dash.leaveTextTrack(known);
    super.deactivateTrack(track);
  }

  protected override parseTextTrack(track: TextTrack): PlayerTextTrack {
    const known = this.findKnown(track);
    if (!known) return super.parseTextTrack(track);
    const { localizationService } = this.options;
    const language = known.lang || track.language;
    return {
      kind: track.kind,
      label: localizationService.formatLanguageLabel('text', language, known.labels[0]?.text),
      lang: localizationService.formatLanguageCode('text', language),
    };
  }

  /** The engine's own track for one of the element, which it labels with the id, if there is one. */
  private findKnown({ kind, label, language }: TextTrack): MediaInfo | undefined {
    if (this.getTextTrackSrc(kind, label, language)) return undefined;
    return this.dash
      .getTracks('text')
      .find(({ id, lang }) => String(id ?? label) === label && (lang || language) === language);
  }
}
