import './captions.css';
import { distinctUntilChanged, fromEvent, type Observable, of, startWith, switchMap } from 'rxjs';
import { TextTrackModes } from '../constants';
import { getEl } from '../tools';
import { TEXT_TRACK_TEXT_CLASSNAME, TEXT_WRAPPER_CLASSNAME } from './classNames';
import { createCueContent } from './createCueContent';
import { getGridRows, getHorizontalStyles, getLine } from './cueLayout';

function createElement(name: 'div' | 'span', className: string | undefined, ...content: Node[]) {
  const element = document.createElement(name);
  if (className) element.className = className;
  element.append(...content);
  return element;
}

/** Lower limit when captions are shrunk to fit, as a fraction of the chosen font size. */
const MIN_SCALE = 0.1;

/**
 * Renders the captions of the current text track into an element of the page. The element may be added
 * to the page later.
 */
export class CaptionRenderer {
  private readonly layer;
  private readonly subscription;
  /**
   * Calls `fit` in the next frame, because a resize observer reports an error if its callback changes
   * sizes.
   */
  private readonly resizeObserver = new ResizeObserver(() =>
    requestAnimationFrame(() => this.fit()),
  );

  constructor(
    track: Observable<TextTrack | undefined>,
    private container: HTMLElement | string,
    private readonly playerElement: HTMLElement,
    /**
     * Whether each caption is displayed at the position that it specifies. Otherwise, the page's style
     * sheet places all captions together.
     */
    private readonly usesCuePositions: boolean,
  ) {
    this.layer = createElement('div', usesCuePositions ? 'tk-text-track__layer' : undefined);
    this.subscription = track
      .pipe(
        distinctUntilChanged(),
        switchMap((track) =>
          track ? fromEvent(track, 'cuechange', () => track).pipe(startWith(track)) : of(undefined),
        ),
      )
      .subscribe((track) => this.render(track));
  }

  setContainer(container: HTMLElement) {
    this.container = container;
    this.attach();
  }

  destroy() {
    this.subscription.unsubscribe();
    this.render();
  }

  private render(track?: TextTrack) {
    // Hide the track: otherwise the browser would render its captions as well.
    if (track?.mode === TextTrackModes.SHOWING) track.mode = TextTrackModes.HIDDEN;
    this.layer.textContent = '';
    const cues = Array.from(track?.activeCues ?? []) as VTTCue[];
    if (this.usesCuePositions) {
      cues.sort((one, other) => getLine(one) - getLine(other));
      this.layer.style.gridTemplateRows = getGridRows(cues.map(getLine));
    }
    this.layer.append(...cues.map((cue, index) => this.createCaption(cue, index)));
    this.attach();
  }

  private attach() {
    this.resizeObserver.disconnect();
    this.layer.remove();
    const [first] = this.layer.children;
    if (!first) return;
    getEl(this.container)?.append(this.layer);
    this.fit();
    // Fit the captions again when the space for them or the viewer's font size has changed.
    this.resizeObserver.observe(this.layer.offsetParent ?? this.playerElement);
    this.resizeObserver.observe(first);
  }

  /**
   * Shrinks the captions until they fit into the video: the viewer may have chosen a very large font.
   */
  private fit() {
    // If cues have their own positions, use the same font size as browsers: a twentieth of the video's
    // height.
    const baseSize = this.usesCuePositions ? `${this.playerElement.clientHeight / 20}px` : '1em';
    for (let scale = 1; scale > MIN_SCALE; scale *= 0.9) {
      this.layer.style.fontSize = `calc(${scale} * ${baseSize})`;
      if (!this.isCutOff()) return;
    }
  }

  private isCutOff() {
    const { clientWidth, firstElementChild, scrollWidth } = this.layer;
    const top = firstElementChild?.getBoundingClientRect().top ?? 0;
    return scrollWidth > clientWidth || top < this.playerElement.getBoundingClientRect().top;
  }

  private createCaption(cue: VTTCue, index: number) {
    const text = createElement('span', TEXT_TRACK_TEXT_CLASSNAME, createCueContent(cue));
    if (!this.usesCuePositions) return createElement('div', undefined, text);
    const box = createElement('div', undefined, createElement('div', TEXT_WRAPPER_CLASSNAME, text));
    Object.assign(box.style, getHorizontalStyles(cue), { gridRow: 2 * index + 2 });
    return box;
  }
}
