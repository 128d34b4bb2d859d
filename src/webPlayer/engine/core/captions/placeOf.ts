/** Which part of a cue lies on the left of its position. */
const leftParts = { start: 0, left: 0, center: 0.5, end: 1, right: 1 };

const percent = (value: number) => `${value}%`;

function lineStyle(line: number, snapToLines: boolean) {
  const absolute = { position: 'absolute', left: '0' };
  if (snapToLines) {
    const isFromTop = line >= 0;
    const lines = isFromTop ? line : -1 - line;
    return { ...absolute, [isFromTop ? 'top' : 'bottom']: `${lines * 1.4}em` };
  }
  // Moved up by its share of its own height, it never leaves the picture.
  return { ...absolute, top: percent(line), transform: `translateY(${percent(-line)})` };
}

/** Where a cue wants to stand. Those that name no line stand one upon the other. */
export function placeOf({ align, line, position, size, snapToLines, vertical }: VTTCue) {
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
    ...(line !== 'auto' && lineStyle(line, snapToLines)),
  };
}
