import {
  type BehaviorSubject,
  distinctUntilChanged,
  fromEvent,
  map,
  merge,
  type Observable,
  of,
  Subject,
  startWith,
  switchMap,
} from 'rxjs';
import { isEqual } from '../../../../foundation/values';
import { TextTrackKinds, TextTrackModes } from '../constants';
import type { TextTrackChange } from '../events';
import type { Localisation } from '../services/Localisation';
import type { CreateLogger } from '../services/Log';
import type { PlayerTextTrack } from '../types';
import { isTextTrackEqual } from './trackRecords';

export interface TextTrackOptions {
  createLogger: CreateLogger;
  elementSource: BehaviorSubject<HTMLVideoElement | undefined>;
  enableWebVttStylesWithHtmlTextTracks: boolean;
  localizationService: Localisation;
  playerId: string;
  rootElement: HTMLElement;
  textTrackContainer: HTMLElement | string;
  /** Captions are drawn into that element, not by the browser. */
  useHtmlTextTracks: boolean;
}

const shown: string[] = [TextTrackKinds.SUBTITLES, TextTrackKinds.CAPTIONS];

/** The captions of a video element as tracks of the player. Handlers whose engine brings its own replace the hooks. */
export class TextTrackController {
  readonly onTextTrackChange: Observable<TextTrackChange>;
  /** Tells when something changes that the element is silent about. */
  protected readonly changed = new Subject<void>();
  /** Those that the player itself put into the element. */
  private added: { element: HTMLTrackElement; track: PlayerTextTrack }[] = [];

  constructor(protected readonly options: TextTrackOptions) {
    this.onTextTrackChange = options.elementSource.pipe(
      switchMap((element) =>
        element
          ? merge(
              ...['addtrack', 'removetrack', 'change'].map((type) =>
                fromEvent(element.textTracks, type),
              ),
              this.changed,
            ).pipe(startWith(undefined))
          : of(undefined),
      ),
      map(() => ({
        textTracks: this.getTextTracks(),
        currentTextTrack: this.getCurrentTextTrack(),
      })),
      distinctUntilChanged<TextTrackChange>(isEqual),
    );
  }

  /** Puts the tracks into the element in place of those that it was given before. */
  setTextTracks(tracks: PlayerTextTrack[]) {
    const video = this.options.elementSource.value;
    for (const { element } of this.added) element.remove();
    this.added = tracks.map((track) => ({
      track,
      element: Object.assign(document.createElement('track'), {
        kind: track.kind,
        label: track.label,
        srclang: track.lang,
        src: track.src ?? '',
      }),
    }));
    // Texts of other servers are read only by an element that asks so, for all that it loads.
    if (video && tracks.length > 0) video.crossOrigin = 'anonymous';
    video?.append(...this.added.map(({ element }) => element));
  }

  getTextTracks(): PlayerTextTrack[] {
    return this.elementTracks().map((track) => this.parseTextTrack(track));
  }

  getCurrentTextTrack(): PlayerTextTrack | undefined {
    const current = this.elementTracks().find(({ mode }) => mode !== TextTrackModes.DISABLED);
    return current && this.parseTextTrack(current);
  }

  setCurrentTextTrack(track?: PlayerTextTrack) {
    const tracks = this.elementTracks();
    const chosen = tracks.find((one) => isTextTrackEqual(this.parseTextTrack(one), track));
    for (const other of tracks) if (other !== chosen) this.deactivateTrack(other);
    if (chosen) this.activateTrack(chosen, tracks);
  }

  setHtmlTextTrackContainer(element: HTMLElement) {
    this.options.textTrackContainer = element;
  }

  /** Where a track is that the player itself put into the element. */
  getTextTrackSrc(kind: string, label: string, language: string): string | undefined {
    const one = this.added.find(
      ({ track }) => track.kind === kind && track.label === label && track.lang === language,
    );
    return one?.track.src;
  }

  destroy() {
    this.setTextTracks([]);
    this.changed.complete();
  }

  protected activateTrack(track: TextTrack, _tracks: TextTrack[]) {
    track.mode = this.options.useHtmlTextTracks ? TextTrackModes.HIDDEN : TextTrackModes.SHOWING;
  }

  protected deactivateTrack(track: TextTrack) {
    track.mode = TextTrackModes.DISABLED;
  }

  protected parseTextTrack({ kind, label, language }: TextTrack): PlayerTextTrack {
    const { localizationService } = this.options;
    const src = this.getTextTrackSrc(kind, label, language);
    return {
      kind,
      label: localizationService.formatLanguageLabel('text', language, label),
      lang: localizationService.formatLanguageCode('text', language),
      ...(src && { src }),
    };
  }

  protected elementTracks(): TextTrack[] {
    const tracks = this.options.elementSource.value?.textTracks ?? [];
    return Array.from(tracks).filter(({ kind }) => shown.includes(kind));
  }
}
