import './captions.css';
import { distinctUntilChanged, fromEvent, type Observable, of, startWith, switchMap } from 'rxjs';
import { TextTrackModes } from '../constants';
import { getEl } from '../tools';
import { TEXT_TRACK_TEXT_CLASSNAME, TEXT_WRAPPER_CLASSNAME } from './classNames';
import { lineOf, placeOf, rowsFor } from './placeOf';

function elementOf(name: 'div' | 'span', className: string | undefined, ...content: Node[]) {
  const element = document.createElement(name);
  if (className) element.className = className;
  element.append(...content);
  return element;
}

/** Of the size that was chosen. */
const LEAST_SHARE = 0.1;

/** Draws the captions of one track after another into an element of the page, which may come later. */
export class CaptionRenderer {
  private readonly layer;
  private readonly drawing;
  /** It takes no changes of size while it tells of one. */
  private readonly sizes = new ResizeObserver(() => requestAnimationFrame(() => this.fit()));

  constructor(
    track: Observable<TextTrack | undefined>,
    private container: HTMLElement | string,
    private readonly picture: HTMLElement,
    /** Each cue stands where it wants to; else the page says where all of them do. */
    private readonly hasStyles: boolean,
  ) {
    this.layer = elementOf('div', hasStyles ? 'tk-text-track__layer' : undefined);
    this.drawing = track
      .pipe(
        distinctUntilChanged(),
        switchMap((track) =>
          track ? fromEvent(track, 'cuechange', () => track).pipe(startWith(track)) : of(undefined),
        ),
      )
      .subscribe((track) => this.draw(track));
  }

  moveTo(container: HTMLElement) {
    this.container = container;
    this.attach();
  }

  end() {
    this.drawing.unsubscribe();
    this.draw();
  }

  private draw(track?: TextTrack) {
    // Else the browser draws them as well.
    if (track?.mode === TextTrackModes.SHOWING) track.mode = TextTrackModes.HIDDEN;
    this.layer.textContent = '';
    const cues = Array.from(track?.activeCues ?? []) as VTTCue[];
    if (this.hasStyles) {
      cues.sort((one, other) => lineOf(one) - lineOf(other));
      this.layer.style.gridTemplateRows = rowsFor(cues.map(lineOf));
    }
    this.layer.append(...cues.map((cue, place) => this.boxOf(cue, place)));
    this.attach();
  }

  private attach() {
    this.sizes.disconnect();
    this.layer.remove();
    const [first] = this.layer.children;
    if (!first) return;
    getEl(this.container)?.append(this.layer);
    this.fit();
    // Controls may need some of the room, and the viewer may choose other letters.
    this.sizes.observe(this.layer.offsetParent ?? this.picture);
    this.sizes.observe(first);
  }

  /** A viewer may have chosen letters so large that the picture would cut them off. */
  private fit() {
    // As browsers draw their own.
    const usual = this.hasStyles ? `${this.picture.clientHeight / 20}px` : '1em';
    for (let share = 1; share > LEAST_SHARE; share *= 0.9) {
      this.layer.style.fontSize = `calc(${share} * ${usual})`;
      if (!this.isCutOff()) return;
    }
  }

  private isCutOff() {
    const { clientWidth, firstElementChild, scrollWidth } = this.layer;
    const top = firstElementChild?.getBoundingClientRect().top ?? 0;
    return scrollWidth > clientWidth || top < this.picture.getBoundingClientRect().top;
  }

  private boxOf(cue: VTTCue, place: number) {
    // The browser reads the little markup that cues may have, and makes nothing else of it.
    const text = elementOf('span', TEXT_TRACK_TEXT_CLASSNAME, cue.getCueAsHTML());
    if (!this.hasStyles) return elementOf('div', undefined, text);
    const box = elementOf('div', undefined, elementOf('div', TEXT_WRAPPER_CLASSNAME, text));
    Object.assign(box.style, placeOf(cue), { gridRow: 2 * place + 2 });
    return box;
  }
}
