/*
 * Draws the menu icons from a table of path strings. `icon` looks up the name, splits the string
 * into a stroked and a filled part, and puts both in white on a new 24 by 24 drawing, which it
 * returns as a fixed picture.
 */
import { Drawing } from './drawing';
import { fixedPicture, type Picture } from './picture';

/**
 * The icons as SVG paths on a canvas of 24 by 24. The part before "|" is stroked, the part after it is
 * filled.
 */
const icons: Record<string, string> = {
  home: 'M4 11L12 4L20 11V20H14.5V14.5H9.5V20H4Z',
  browse: 'M4 4H10V10H4ZM14 4H20V10H14ZM4 14H10V20H4ZM14 14H20V20H14Z',
  schedule: 'M4 6H20V20H4ZM4 10.5H20M8 3.5V7.5M16 3.5V7.5M8 14H12',
  search: 'M16 10.5A5.5 5.5 0 1 1 5 10.5A5.5 5.5 0 0 1 16 10.5ZM14.8 14.8L20 20',
  live: 'M7.5 16.5A6.4 6.4 0 0 1 7.5 7.5M16.5 7.5A6.4 6.4 0 0 1 16.5 16.5M4.5 19.5A10.6 10.6 0 0 1 4.5 4.5M19.5 4.5A10.6 10.6 0 0 1 19.5 19.5|M14 12A2 2 0 1 1 10 12A2 2 0 0 1 14 12Z',
  sport:
    'M20 12A8 8 0 1 1 4 12A8 8 0 0 1 20 12ZM12 8L15.8 10.8L14.4 15.2H9.6L8.2 10.8ZM12 8V4M15.8 10.8L19.6 9.5M14.4 15.2L16.7 18.5M9.6 15.2L7.3 18.5M8.2 10.8L4.4 9.5',
  film: 'M4 9.5H20V20H4ZM4 9.5L3.4 6.2L18.9 3.4L19.5 6.7L4 9.5M8.2 5.4L10.3 8.3M13 4.5L15.1 7.4',
  series: 'M4 9H20V20H4ZM6.5 6H17.5M9 3H15|M10.3 11.6L15 14.5L10.3 17.4Z',
  kids: 'M12 14A5 5 0 1 0 12 4A5 5 0 1 0 12 14ZM12 14L10.5 16H13.5ZM12 16C15 18 9 19 12 21',
  music:
    'M9 17.5V6L19 4V15.5M9 17.5A2.5 2.5 0 1 1 4 17.5A2.5 2.5 0 0 1 9 17.5ZM19 15.5A2.5 2.5 0 1 1 14 15.5A2.5 2.5 0 0 1 19 15.5Z',
  food: 'M7 4V20M4.5 4V8.5A2.5 2.5 0 0 0 9.5 8.5V4M17 20V4C14.5 5.5 13.5 8 13.5 13H17',
  news: 'M4 5H17V19H6A2 2 0 0 1 4 17ZM17 9H20V17A2 2 0 0 1 18 19H16M7 8.5H14M7 12H14M7 15.5H11',
  documentary: 'M3.5 7.5H14.5V17H3.5ZM14.5 11L20.5 8V16.5L14.5 13.5',
  guide: 'M3.5 5.5H20.5V17H3.5ZM9 20H15M3.5 9.5H20.5M9 9.5V17',
  favourite:
    'M12 20C5 15.5 3.5 12 3.5 9A4.4 4.4 0 0 1 12 7.4A4.4 4.4 0 0 1 20.5 9C20.5 12 19 15.5 12 20Z',
  history: 'M4.6 9A8 8 0 1 1 4 12M4 4.5V9H8.5M12 7.5V12L15 14',
  watchlist: 'M4 6H14M4 11H14M4 16H10M17 12V20M13 16H21',
  settings:
    'M15 12A3 3 0 1 1 9 12A3 3 0 0 1 15 12ZM12 3.5V6M12 18V20.5M3.5 12H6M18 12H20.5M6 6L7.8 7.8M16.2 16.2L18 18M18 6L16.2 7.8M7.8 16.2L6 18',
  account:
    'M16 8A4 4 0 1 1 8 8A4 4 0 0 1 16 8ZM4.5 20C4.5 16 8 14.5 12 14.5C16 14.5 19.5 16 19.5 20',
};

/** Returns a white icon for an entry of the menu. */
export function icon(name: string): Picture | undefined {
  // `hasOwn` makes a name such as `toString` an unknown icon instead of returning an inherited
  // function, on which `split` would fail.
  const shape = Object.hasOwn(icons, name) ? icons[name] : undefined;
  if (!shape) return undefined;
  // `live` has its arcs before the bar and its dot after it. `home` has no bar, so the whole
  // string is stroked and `spot` falls back to an empty path. A second bar would cut off whatever
  // follows it.
  const [lines = '', spot = ''] = shape.split('|');
  const drawing = new Drawing(24, 24);
  // The stroke extends 0.85 units to either side of the path, so new icons need that much space to
  // the edge of the canvas.
  drawing.line(lines, '#fff', 1.7, 'stroke-linecap="round" stroke-linejoin="round"');
  drawing.fill(spot, '#fff');
  return fixedPicture(drawing);
}
