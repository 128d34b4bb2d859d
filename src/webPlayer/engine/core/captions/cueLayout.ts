import { clamp } from '../tools';

/**
 * For each alignment, the point of a caption that is placed at the caption's `position`: 0 is the left
 * edge, 1 the right edge.
 */
const shareOnLeft = { start: 0, left: 0, center: 0.5, end: 1, right: 1 };

const percent = (value: number) => `${value}%`;

/** Number of text lines into which the height of the video is divided. */
const LINE_COUNT = 15;

/**
 * Returns the line of a caption, counted from 0 at the top. Vertical captions and captions without a
 * line are displayed on the last line.
 */
export function getLine({ line, snapToLines, vertical }: VTTCue): number {
  const last = LINE_COUNT - 1;
  if (vertical || line === 'auto') return last;
  if (!snapToLines) return clamp((line / 100) * last, 0, last);
  return clamp(line < 0 ? LINE_COUNT + line : line, 0, last);
}

/**
 * Returns CSS grid rows for captions on these lines, with free space between them. Each caption stays
 * near its line, but large text never covers another caption.
 */
export function getGridRows(lines: number[]): string {
  const gaps = [...lines, LINE_COUNT].map((line, index) => line - (lines[index - 1] ?? -1) - 1);
  return gaps.map((space) => `${Math.max(space, 0)}fr`).join(' auto ');
}

/**
 * Returns the left margin, the width and the text alignment of a caption. Returns no styles for
 * captions with vertical text: the player displays their text horizontally, in the centre.
 */
export function getHorizontalStyles({ align, position, size, vertical }: VTTCue) {
  if (vertical) return {};
  const onLeft = shareOnLeft[align];
  const anchor = position === 'auto' ? 100 * onLeft : position;
  const maxWidths = [onLeft > 0 && anchor / onLeft, onLeft < 1 && (100 - anchor) / (1 - onLeft)];
  const width = Math.min(size, ...maxWidths.filter((width) => width !== false));
  return {
    marginLeft: percent(anchor - onLeft * width),
    textAlign: align,
    width: percent(width),
  };
}
