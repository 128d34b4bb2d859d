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
import { changesOf } from '../changesOf';
import { TextTrackKinds, TextTrackModes } from '../constants';
import type { TextTrackChange } from '../events';
import type { Localisation } from '../services/Localisation';
import type { CreateLogger } from '../services/Log';
import { firstWanted } from '../tracks/firstWanted';
import type { PlayerTextTrack } from '../types';
import { CaptionRenderer } from './CaptionRenderer';
import { isTextTrackEqual, toldApart } from './trackRecords';

export interface TextTrackOptions {
  createLogger: CreateLogger;
  elementSource: BehaviorSubject<HTMLVideoElement | undefined>;
  enableWebVttStylesWithHtmlTextTracks: boolean;
  localizationService: Localisation;
  rootElement: HTMLElement;
  textTrackContainer: HTMLElement | string;
  /** Captions are drawn into that element, not by the browser. */
  useHtmlTextTracks: boolean;
}

/** A track that the player itself put into the element. */
interface AddedTrack {
  element: HTMLTrackElement;
  track: PlayerTextTrack;
  /** While its texts are on their way. */
  reading?: Subscription;
}

/** In milliseconds, until texts that did not arrive are asked for again. Each further pause is twice as long. */
const FIRST_PAUSE = 500;

const shown: string[] = [TextTrackKinds.SUBTITLES, TextTrackKinds.CAPTIONS];

/** The captions of a video element as tracks of the player. Handlers whose engine brings its own replace the hooks. */
export class TextTrackController {
  readonly onTextTrackChange: Observable<TextTrackChange>;
  /** Tells when something changes that the element is silent about. */
  protected readonly changed = new Subject<void>();
  private added: AddedTrack[] = [];
  private readonly elementChanges: Observable<unknown>;
  /** The first of them that the stream has is shown until somebody chooses. */
  private wishes: Partial<PlayerTextTrack>[] = [];
  /** Without a track, no captions were chosen. */
  private choice?: { track?: PlayerTextTrack };
  /** Until then, engines set their tracks as they like. */
  private isReady = false;
  private choosing?: Subscription;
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
    this.onTextTrackChange = changesOf(this.elementChanges, () => ({
      textTracks: this.getTextTracks(),
      currentTextTrack: this.getCurrentTextTrack(),
    }));
  }

  /** From here on captions are chosen, and drawn into the page where that is wanted. */
  start(wishes: Partial<PlayerTextTrack>[], onReady: Observable<{ isReady: boolean }>) {
    const { rootElement, textTrackContainer, useHtmlTextTracks } = this.options;
    this.wishes = wishes;
    this.choosing = combineLatest([onReady, this.onTextTrackChange]).subscribe(
      ([{ isReady }, { currentTextTrack }]) => {
        this.isReady = isReady;
        const wanted = this.wantedTrack();
        if (wanted && !isTextTrackEqual(wanted, currentTextTrack)) this.applySelection();
      },
    );
    if (!useHtmlTextTracks) return;
    this.renderer = new CaptionRenderer(
      this.elementChanges.pipe(map(() => this.currentTrack())),
      textTrackContainer,
      rootElement,
      this.options.enableWebVttStylesWithHtmlTextTracks,
    );
  }

  private currentTrack = () =>
    this.getElementTracks().find(({ mode }) => mode !== TextTrackModes.DISABLED);

  /** Puts the tracks into the element in place of those that it was given before. */
  setTextTracks(tracks: PlayerTextTrack[]) {
    const video = this.options.elementSource.value;
    for (const { element, reading } of this.added) {
      reading?.unsubscribe();
      element.remove();
    }
    this.added = tracks.map((track) => ({ track, element: this.createElement(track) }));
    video?.append(...this.added.map(({ element }) => element));
  }

  private createElement({ kind, label, lang }: PlayerTextTrack) {
    return Object.assign(document.createElement('track'), { kind, label, srclang: lang });
  }

  /**
   * The element would read texts of another server only if it read the film in the same way, which
   * the film's server may not allow.
   */
  private read({ element, track }: AddedTrack) {
    const logger = this.options.createLogger('Captions');
    const texts = defer(async () => {
      const answer = await fetch(track.src ?? '');
      if (!answer.ok) throw new Error(`The server answered with ${answer.status}`);
      return answer.text();
    });
    const delay = (error: unknown, attempt: number) => {
      logger.warn(`Those named "${track.label}" cannot be read`, error);
      return timer(FIRST_PAUSE * 2 ** (attempt - 1));
    };
    return texts.pipe(retry({ delay })).subscribe((text) => {
      element.src = `data:text/vtt,${encodeURIComponent(text)}`;
    });
  }

  getTextTracks(): PlayerTextTrack[] {
    const records: PlayerTextTrack[] = [];
    for (const track of this.getElementTracks()) {
      records.push(toldApart(this.parseTextTrack(track), records));
    }
    return records;
  }

  getCurrentTextTrack(): PlayerTextTrack | undefined {
    const current = this.currentTrack();
    return current && this.getTextTracks()[this.getElementTracks().indexOf(current)];
  }

  setCurrentTextTrack(track?: PlayerTextTrack) {
    this.choice = { track };
    this.applySelection();
  }

  private wantedTrack() {
    if (!this.isReady) return undefined;
    return this.choice ? this.choice.track : firstWanted(this.getTextTracks(), this.wishes);
  }

  /** To be called again when an engine has shown what it likes. */
  protected applySelection() {
    const wanted = this.wantedTrack();
    const tracks = this.getElementTracks();
    const chosen = tracks[this.getTextTracks().findIndex((one) => isTextTrackEqual(one, wanted))];
    for (const other of tracks) if (other !== chosen) this.deactivateTrack(other);
    if (chosen) this.activateTrack(chosen, tracks);
  }

  setHtmlTextTrackContainer(element: HTMLElement) {
    this.options.textTrackContainer = element;
    this.renderer?.moveTo(element);
  }

  /** Where a track is that the player itself put into the element. */
  getTextTrackSrc(kind: string, label: string, language: string): string | undefined {
    const one = this.added.find(
      ({ track }) => track.kind === kind && track.label === label && track.lang === language,
    );
    return one?.track.src;
  }

  destroy() {
    this.choosing?.unsubscribe();
    this.renderer?.end();
    this.setTextTracks([]);
    this.changed.complete();
  }

  protected activateTrack(track: TextTrack, _tracks: TextTrack[]) {
    track.mode = this.options.useHtmlTextTracks ? TextTrackModes.HIDDEN : TextTrackModes.SHOWING;
    const added = this.findAdded(track);
    if (!added || added.element.src || added.reading?.closed === false) return;
    added.reading = this.read(added);
  }

  protected deactivateTrack(track: TextTrack) {
    track.mode = TextTrackModes.DISABLED;
    this.findAdded(track)?.reading?.unsubscribe();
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
    return Array.from(tracks).filter(({ kind }) => shown.includes(kind));
  }
}
