import { TEXT_TRACK_TEXT_CLASSNAME, TEXT_WRAPPER_CLASSNAME } from '../core/captions/classNames';
import { createCueContent } from '../core/captions/createCueContent';
import { getEl } from '../core/tools';
import { CaptionFile } from './CaptionFile';

/** Style of the captions on pages without a container for them: near the lower edge of the video. */
const defaultStyle = {
  position: 'absolute',
  bottom: '8%',
  width: '100%',
  textAlign: 'center',
  whiteSpace: 'pre-line',
  fontSize: '5vh',
  color: 'white',
  textShadow: '0 0 4px black',
};

/** Renders captions over the video, because AVPlay only provides their texts. */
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

  /**
   * Displays the captions of a file. Without `src`, only the captions that AVPlay provides are
   * displayed.
   */
  selectFile(src?: string) {
    this.file = src ? new CaptionFile(src) : undefined;
    this.show('');
  }

  updateFromFile(time: number) {
    if (this.file) this.show(this.file.textAt(time));
  }

  /** Displays a text for `duration` milliseconds or, without a duration, until the next text. */
  show(text: string, duration?: number) {
    clearTimeout(this.timer);
    if (duration) this.timer = setTimeout(() => this.show(''), duration);
    if (text === this.text) return;
    this.text = text;
    this.layer.textContent = '';
    this.layer.remove();
    if (text) this.render(text);
  }

  private render(text: string) {
    const textElement = document.createElement('span');
    textElement.className = TEXT_TRACK_TEXT_CLASSNAME;
    textElement.append(createCueContent(new VTTCue(0, 0, text.replace(/<br *\/?>/gi, '\n'))));
    this.layer.append(textElement);
    const container = getEl(this.container);
    // Add the class to which the viewer's size and window colour apply, unless the container has it.
    const isStyled = container?.classList.contains(TEXT_WRAPPER_CLASSNAME);
    this.layer.className = isStyled ? '' : TEXT_WRAPPER_CLASSNAME;
    this.layer.removeAttribute('style');
    if (!container) Object.assign(this.layer.style, defaultStyle);
    (container ?? this.rootElement).append(this.layer);
  }
}
