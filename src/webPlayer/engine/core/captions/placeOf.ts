import { clamp } from '../tools';

/** Which part of a cue lies on the left of its position. */
const leftParts = { start: 0, left: 0, center: 0.5, end: 1, right: 1 };

const percent = (value: number) => `${value}%`;

/** The lines that a picture has room for. */
const LINES = 15;

/** On which of them a cue wants to stand, or between which. Those that name none are at the bottom. */
export function lineOf({ line, snapToLines, vertical }: VTTCue): number {
  const last = LINES - 1;
  if (vertical || line === 'auto') return last;
  if (!snapToLines) return clamp((line / 100) * last, 0, last);
  return clamp(line < 0 ? LINES + line : line, 0, last);
}

/**
 * Rows for cues on these lines, with room above, between and below them as lines are free there. So
 * each stands near its place, however large the text is, and none covers another.
 */
export function rowsFor(lines: number[]): string {
  const free = [...lines, LINES].map((line, place) => line - (lines[place - 1] ?? -1) - 1);
  return free.map((room) => `${Math.max(room, 0)}fr`).join(' auto ');
}

/** Where a cue wants to stand between the left and the right. */
export function placeOf({ align, position, size, vertical }: VTTCue) {
  if (vertical) return {};
  const leftPart = leftParts[align];
  const anchor = position === 'auto' ? 100 * leftPart : position;
  const rooms = [
    leftPart > 0 && anchor / leftPart,
    leftPart < 1 && (100 - anchor) / (1 - leftPart),
  ];
  const width = Math.min(size, ...rooms.filter((room) => room !== false));
  return {
    marginLeft: percent(anchor - leftPart * width),
    textAlign: align,
    width: percent(width),
  };
}
