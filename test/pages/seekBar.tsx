import '../../src/webPlayer/controls/styles/controls.css';
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { applyTextDirection } from '../../src/platform/textDirection';
import {
  SeekBar,
  type SeekBarHandle,
  type SeekBarProps,
} from '../../src/webPlayer/controls/components/SeekBar';

/** The calls of the seek bar's callbacks, in order. */
export const records: string[] = [];

applyTextDirection();
const root = createRoot(document.getElementById('root') as HTMLElement);

/** Renders a seek bar without a player. Later calls change its properties. */
export function render(props: SeekBarProps): SeekBarHandle {
  let handle: SeekBarHandle | null = null;
  flushSync(() =>
    root.render(
      <SeekBar
        ref={(bar) => {
          handle = bar;
        }}
        getPreviewImage={(second) => `${second}.jpg`}
        seek={(second) => records.push(`to ${second}`)}
        sliderProps={{ onDragEnd: (value) => records.push(`at ${value}`) }}
        {...props}
      />,
    ),
  );
  if (!handle) throw new Error('The seek bar was not rendered');
  return handle;
}
