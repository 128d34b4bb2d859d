import { TEXT_TRACK_TEXT_CLASSNAME } from '../core/captions/classNames';
import { getEl } from '../core/tools';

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

/** Draws the texts that the set reads: its picture lies behind the page, and it draws none itself. */
export class TizenCaptions {
  private readonly layer = document.createElement('div');
  private timer?: ReturnType<typeof setTimeout>;

  constructor(
    private readonly rootElement: HTMLElement,
    private container: HTMLElement | string,
  ) {}

  moveTo(container: HTMLElement) {
    this.container = container;
  }

  show(text: string, milliseconds: number) {
    this.clear();
    const words = document.createElement('span');
    words.className = TEXT_TRACK_TEXT_CLASSNAME;
    // The browser reads the little markup that captions may have, and makes nothing else of it.
    words.append(new VTTCue(0, 0, text.replace(/<br *\/?>/gi, '\n')).getCueAsHTML());
    this.layer.append(words);
    const container = getEl(this.container);
    this.layer.removeAttribute('style');
    if (!container) Object.assign(this.layer.style, overPicture);
    (container ?? this.rootElement).append(this.layer);
    this.timer = setTimeout(() => this.clear(), milliseconds);
  }

  clear() {
    clearTimeout(this.timer);
    this.layer.textContent = '';
    this.layer.remove();
  }
}
