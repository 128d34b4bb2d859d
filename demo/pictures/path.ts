export type Point = readonly [x: number, y: number];

const pair = (x: number, y: number) => (y < 0 ? `${x}${y}` : `${x} ${y}`);

/** Returns functions that format points relative to the previous one, which keeps SVG paths short. */
function relativePoints() {
  let [atX, atY] = [0, 0];
  return {
    to([x, y]: Point) {
      const step = pair(Math.round(x) - atX, Math.round(y) - atY);
      [atX, atY] = [Math.round(x), Math.round(y)];
      return step;
    },
    from([x, y]: Point) {
      return pair(Math.round(x) - atX, Math.round(y) - atY);
    },
  };
}

const joinPairs = (pairs: string[]) =>
  pairs.reduce((text, next) => (next.startsWith('-') ? text + next : `${text} ${next}`));

/** Returns an SVG path with straight lines through the points. */
export function lines([first, ...rest]: readonly Point[], end: 'Z' | '' = 'Z'): string {
  if (!first) return '';
  const pen = relativePoints();
  const start = pen.to(first);
  return `M${start}l${joinPairs(rest.map(pen.to))}${end}`;
}

/**
 * Returns an SVG path with a smooth curve through the points. With a `tension` of 0, the lines are
 * straight.
 */
export function curve(points: readonly Point[], end: 'Z' | '' = 'Z', tension = 1): string {
  const count = points.length;
  const at = (index: number): Point => {
    const position = end ? (index + count) % count : Math.min(Math.max(index, 0), count - 1);
    return points[position] ?? [0, 0];
  };
  const pen = relativePoints();
  const start = pen.to(at(0));
  const pairs: string[] = [];
  for (let index = 0; index < (end ? count : count - 1); index++) {
    const [before, from, to, after] = [at(index - 1), at(index), at(index + 1), at(index + 2)];
    const part = tension / 6;
    pairs.push(
      pen.from([from[0] + (to[0] - before[0]) * part, from[1] + (to[1] - before[1]) * part]),
      pen.from([to[0] - (after[0] - from[0]) * part, to[1] - (after[1] - from[1]) * part]),
      pen.to(to),
    );
  }
  return `M${start}c${joinPairs(pairs)}${end}`;
}

/**
 * Returns a closed smooth path. It always runs clockwise, so that overlapping parts of one path don't
 * leave holes.
 */
export function closedCurve(points: readonly Point[], tension = 1): string {
  const area = points.reduce((sum, [x, y], index) => {
    const [nextX, nextY] = points[(index + 1) % points.length] ?? [0, 0];
    return sum + x * nextY - nextX * y;
  }, 0);
  return curve(area < 0 ? points.toReversed() : points, 'Z', tension);
}

export const circle = (x: number, y: number, radius: number) => {
  const r = Math.max(Math.round(radius), 1);
  return `M${pair(Math.round(x) - r, Math.round(y))}a${r} ${r} 0 1 1 ${2 * r} 0a${r} ${r} 0 1 1-${2 * r} 0`;
};

/**
 * Returns the path of a ring. Its inner circle runs in the opposite direction, which leaves the centre
 * empty.
 */
export const ringPath = (x: number, y: number, radius: number, thickness: number) => {
  const r = Math.max(Math.round(radius - thickness), 1);
  return `${circle(x, y, radius)}M${pair(Math.round(x) - r, Math.round(y))}a${r} ${r} 0 1 0 ${2 * r} 0a${r} ${r} 0 1 0-${2 * r} 0`;
};

export const box = (x: number, y: number, width: number, height: number) =>
  `M${pair(Math.round(x), Math.round(y))}h${Math.round(width)}v${Math.round(height)}h${-Math.round(width)}z`;
