import { copyToClipboard } from '../browser/copyToClipboard';
import { KeyValue } from './KeyValue';
import type { WidgetOptions } from './types';

/** A value that is too long to be displayed completely, with a button that copies it. */
export class CopyValue extends KeyValue {
  constructor(options: WidgetOptions) {
    super(options);
    const button = document.createElement('button');
    button.className = 'tk-debug__copy';
    button.textContent = 'Copy';
    button.addEventListener('click', (event) => {
      // Don't let the click reach the page, which may play or pause the video when the player is
      // clicked.
      event.stopPropagation();
      copyToClipboard(this.value.textContent ?? '');
      button.textContent = 'Copied';
      setTimeout(() => {
        button.textContent = 'Copy';
      }, 1000);
    });
    this.element.append(button);
  }
}
