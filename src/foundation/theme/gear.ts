/**
 * SVG path of a gear in a view box of 30 × 30, for lines of width 1.5. If the path is filled, the
 * even-odd rule keeps the hole empty.
 */
export const gear =
  'M12.3 6.7 13.5 3.1 16.5 3.1 17.7 6.7 20.8 8.5 24.6 7.8 26.1 10.3 23.5 13.2 23.5 16.8 26.1 19.7 24.6 22.2 20.8 21.5 17.7 23.3 16.5 26.9 13.5 26.9 12.3 23.3 9.2 21.5 5.4 22.2 3.9 19.7 6.5 16.8 6.5 13.2 3.9 10.3 5.4 7.8 9.2 8.5zM15 9.9a5.1 5.1 0 1 0 0 10.2 5.1 5.1 0 0 0 0-10.2z';
