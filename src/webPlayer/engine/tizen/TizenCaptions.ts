import { TEXT_TRACK_TEXT_CLASSNAME } from '../core/captions/classNames';
import { getEl } from '../core/tools';
import { CaptionFile } from './CaptionFile';

/** Near the lower edge of the picture, for pages that have no place of their own for captions. */
const overPicture = {
  position: 'absolute',
  bottom: '8%',
  width: '100%',
  textAlign: 'center',
  whiteSpace: 'pre-line',
  fontSize: '5vh',
  color: 'white',
  textShadow: '0 0 4px black',
};

/** Draws captions over the picture, since the set draws none: neither those of a stream nor files. */
export class TizenCaptions {
  private readonly layer = document.createElement('div');
  private file?: CaptionFile;
  private text = '';
  private timer?: ReturnType<typeof setTimeout>;

  constructor(
    private readonly rootElement: HTMLElement,
    private container: HTMLElement | string,
  ) {}

  moveTo(container: HTMLElement) {
    this.container = container;
  }

  /** Nothing for captions that the set reads itself, or none. */
  choose(src?: string) {
    this.file = src ? new CaptionFile(src) : undefined;
    this.show('');
  }

  followFile(time: number) {
    if (this.file) this.show(this.file.textAt(time));
  }

  /** In milliseconds; without them a text stays until the next one. */
  show(text: string, duration?: number) {
    clearTimeout(this.timer);
    if (duration) this.timer = setTimeout(() => this.show(''), duration);
    if (text === this.text) return;
    this.text = text;
    this.layer.textContent = '';
    this.layer.remove();
    if (text) this.draw(text);
  }

  private draw(text: string) {
    const words = document.createElement('span');
    words.className = TEXT_TRACK_TEXT_CLASSNAME;
    // The browser reads the little markup that captions may have, and makes nothing else of it.
    words.append(new VTTCue(0, 0, text.replace(/<br *\/?>/gi, '\n')).getCueAsHTML());
    this.layer.append(words);
    const container = getEl(this.container);
    this.layer.removeAttribute('style');
    if (!container) Object.assign(this.layer.style, overPicture);
    (container ?? this.rootElement).append(this.layer);
  }
}
