import { closedCurve, type Point, ringPath } from './path';

const rear: Point = [-20, 18];
const front: Point = [36, 18];
const pedals: Point = [6, 16];

/** Returns the path of the bicycle under a figure in the pose "riding". */
export function bicycle(mapPoint: (point: Point) => Point, unit: number): string {
  const bar = ([fromX, fromY]: Point, [toX, toY]: Point) => {
    const length = Math.hypot(toX - fromX, toY - fromY);
    const [nx, ny] = [(-(toY - fromY) / length) * 0.8, ((toX - fromX) / length) * 0.8];
    const corners: Point[] = [
      [fromX + nx, fromY + ny],
      [toX + nx, toY + ny],
      [toX - nx, toY - ny],
      [fromX - nx, fromY - ny],
    ];
    return closedCurve(corners.map(mapPoint), 0);
  };
  return [
    ...[rear, front].map((hub) => ringPath(...mapPoint(hub), 18 * unit, 1.4 * unit)),
    bar(rear, pedals),
    bar(rear, [-7, 46]),
    bar([-7, 46], [30, 48]),
    bar(pedals, [30, 48]),
    bar(pedals, [-9, 55]),
    bar(front, [29, 55]),
    bar([29, 55], [39, 55]),
  ].join('');
}
