import { copyToClipboard } from '../browser/copyToClipboard';
import { KeyValue } from './KeyValue';
import type { WidgetOptions } from './types';

/** A value that is too long to be read, but can be taken along. */
export class CopyValue extends KeyValue {
  constructor(options: WidgetOptions) {
    super(options);
    const button = document.createElement('button');
    button.className = 'tk-debug__copy';
    button.textContent = 'Copy';
    button.addEventListener('click', (event) => {
      // The page may take clicks on the player for "play" and "pause".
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
