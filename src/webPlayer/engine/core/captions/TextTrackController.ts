import {
  type BehaviorSubject,
  combineLatest,
  defer,
  fromEvent,
  map,
  merge,
  type Observable,
  of,
  retry,
  Subject,
  type Subscription,
  startWith,
  switchMap,
  timer,
} from 'rxjs';
import { TextTrackKinds, TextTrackModes } from '../constants';
import type { TextTrackChange } from '../events';
import { observeChanges } from '../observeChanges';
import type { Localisation } from '../services/Localisation';
import type { CreateLogger } from '../services/Log';
import { findPreferredTrack } from '../tracks/findPreferredTrack';
import type { PlayerTextTrack } from '../types';
import { CaptionRenderer } from './CaptionRenderer';
import { isTextTrackEqual, withUniqueLabel } from './trackRecords';

export interface TextTrackOptions {
  createLogger: CreateLogger;
  elementSource: BehaviorSubject<HTMLVideoElement | undefined>;
  enableWebVttStylesWithHtmlTextTracks: boolean;
  localizationService: Localisation;
  rootElement: HTMLElement;
  textTrackContainer: HTMLElement | string;
  /** Whether the player renders captions into the page. Otherwise the browser renders them. */
  useHtmlTextTracks: boolean;
}

/** A text track that the player has added to the video element. */
interface AddedTrack {
  element: HTMLTrackElement;
  track: PlayerTextTrack;
  /** The pending request for the track's file. */
  request?: Subscription;
}

/**
 * Delay before the first retry of a file with captions, in milliseconds. It doubles with each further
 * retry.
 */
const FIRST_RETRY_DELAY_MS = 500;

const captionKinds: string[] = [TextTrackKinds.SUBTITLES, TextTrackKinds.CAPTIONS];

/**
 * Manages the text tracks of a video element: converts them to the player's format and shows the
 * selected one. There are subclasses for engines that add text tracks themselves.
 */
export class TextTrackController {
  readonly onTextTrackChange: Observable<TextTrackChange>;
  /** Emits when text tracks have changed but the video element fires no event for the change. */
  protected readonly changed = new Subject<void>();
  private added: AddedTrack[] = [];
  private readonly elementChanges: Observable<unknown>;
  /**
   * Preferred tracks, by priority. The first one that exists is shown until the viewer selects another.
   */
  private preferences: Partial<PlayerTextTrack>[] = [];
  /**
   * The viewer's selection. Undefined until the viewer has selected something. A selection without a
   * track means that captions are off.
   */
  private selection?: { track?: PlayerTextTrack };
  /**
   * While false, the engine chooses the text track. Once true, this controller enforces the viewer's
   * selection or the preferred track.
   */
  private isReady = false;
  private selectionUpdates?: Subscription;
  private renderer?: CaptionRenderer;

  constructor(protected readonly options: TextTrackOptions) {
    this.elementChanges = options.elementSource.pipe(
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
    );
    this.onTextTrackChange = observeChanges(this.elementChanges, () => ({
      textTracks: this.getTextTracks(),
      currentTextTrack: this.getCurrentTextTrack(),
    }));
  }

  /**
   * Starts to apply the viewer's selection or, as long as there is none, the preferred text track. Also
   * renders the captions if the player is configured to do that.
   */
  start(preferences: Partial<PlayerTextTrack>[], onReady: Observable<{ isReady: boolean }>) {
    const { rootElement, textTrackContainer, useHtmlTextTracks } = this.options;
    this.preferences = preferences;
    this.selectionUpdates = combineLatest([onReady, this.onTextTrackChange]).subscribe(
      ([{ isReady }, { currentTextTrack }]) => {
        this.isReady = isReady;
        const wanted = this.findWantedTrack();
        if (wanted && !isTextTrackEqual(wanted, currentTextTrack)) this.applySelection();
      },
    );
    if (!useHtmlTextTracks) return;
    this.renderer = new CaptionRenderer(
      this.elementChanges.pipe(map(() => this.findCurrentTrack())),
      textTrackContainer,
      rootElement,
      this.options.enableWebVttStylesWithHtmlTextTracks,
    );
  }

  private findCurrentTrack = () =>
    this.getElementTracks().find(({ mode }) => mode !== TextTrackModes.DISABLED);

  /** Adds these tracks to the video element. They replace the tracks that were added before. */
  setTextTracks(tracks: PlayerTextTrack[]) {
    const video = this.options.elementSource.value;
    for (const { element, request } of this.added) {
      request?.unsubscribe();
      element.remove();
    }
    this.added = tracks.map((track) => ({ track, element: this.createElement(track) }));
    video?.append(...this.added.map(({ element }) => element));
  }

  private createElement({ kind, label, lang }: PlayerTextTrack) {
    return Object.assign(document.createElement('track'), { kind, label, srclang: lang });
  }

  /**
   * Loads the captions and passes them to the track element as a data URL. If the track element loaded
   * captions from another server itself, the video's server would have to allow cross-origin requests,
   * too.
   */
  private loadCaptions({ element, track }: AddedTrack) {
    const logger = this.options.createLogger('Captions');
    const captions = defer(async () => {
      const response = await fetch(track.src ?? '');
      if (!response.ok) throw new Error(`The server answered with ${response.status}`);
      return response.text();
    });
    const delay = (error: unknown, attempt: number) => {
      logger.warn(`Loading "${track.label}" failed. Trying again.`, error);
      return timer(FIRST_RETRY_DELAY_MS * 2 ** (attempt - 1));
    };
    return captions.pipe(retry({ delay })).subscribe((text) => {
      element.src = `data:text/vtt,${encodeURIComponent(text)}`;
    });
  }

  getTextTracks(): PlayerTextTrack[] {
    const records: PlayerTextTrack[] = [];
    for (const track of this.getElementTracks()) {
      records.push(withUniqueLabel(this.parseTextTrack(track), records));
    }
    return records;
  }

  getCurrentTextTrack(): PlayerTextTrack | undefined {
    const current = this.findCurrentTrack();
    return current && this.getTextTracks()[this.getElementTracks().indexOf(current)];
  }

  setCurrentTextTrack(track?: PlayerTextTrack) {
    this.selection = { track };
    this.applySelection();
  }

  private findWantedTrack() {
    if (!this.isReady) return undefined;
    return this.selection
      ? this.selection.track
      : findPreferredTrack(this.getTextTracks(), this.preferences);
  }

  /**
   * Shows the selected or preferred track and disables all others. Called for each selection, and after
   * an engine has changed the tracks itself.
   */
  protected applySelection() {
    const wanted = this.findWantedTrack();
    const tracks = this.getElementTracks();
    const chosen = tracks[this.getTextTracks().findIndex((one) => isTextTrackEqual(one, wanted))];
    for (const other of tracks) if (other !== chosen) this.deactivateTrack(other);
    if (chosen) this.activateTrack(chosen, tracks);
  }

  setHtmlTextTrackContainer(element: HTMLElement) {
    this.options.textTrackContainer = element;
    this.renderer?.setContainer(element);
  }

  /**
   * Returns the URL of the file of a track that the player has added to the video element. Undefined
   * for tracks of the stream.
   */
  getTextTrackSrc(kind: string, label: string, language: string): string | undefined {
    const addedTrack = this.added.find(
      ({ track }) => track.kind === kind && track.label === label && track.lang === language,
    );
    return addedTrack?.track.src;
  }

  destroy() {
    this.selectionUpdates?.unsubscribe();
    this.renderer?.destroy();
    this.setTextTracks([]);
    this.changed.complete();
  }

  protected activateTrack(track: TextTrack, _tracks: TextTrack[]) {
    track.mode = this.options.useHtmlTextTracks ? TextTrackModes.HIDDEN : TextTrackModes.SHOWING;
    const added = this.findAdded(track);
    if (!added || added.element.src || added.request?.closed === false) return;
    added.request = this.loadCaptions(added);
  }

  protected deactivateTrack(track: TextTrack) {
    track.mode = TextTrackModes.DISABLED;
    this.findAdded(track)?.request?.unsubscribe();
  }

  private findAdded = (track: TextTrack) =>
    this.added.find(({ element }) => element.track === track);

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

  protected getElementTracks(): TextTrack[] {
    const tracks = this.options.elementSource.value?.textTracks ?? [];
    return Array.from(tracks).filter(({ kind }) => captionKinds.includes(kind));
  }
}
