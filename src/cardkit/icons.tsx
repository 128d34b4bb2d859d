/*
 * Builds the card icons from SVG path strings on a 24 by 24 grid. `icon` takes up to two strings:
 * the first is drawn as lines, and the second is a surface filled with the icon's `fill`. Icons
 * without lines pass an empty first string. Outlines that several icons share are constants, and
 * details are appended to them as text. This works because each detail starts with an absolute
 * `M`, so it doesn't depend on where the outline ended.
 */
import { Path } from 'react-native-svg';
import { createIcon } from '../components/icons/createIcon';

// Let the bundler leave out the icons that the client doesn't use.
/* @__NO_SIDE_EFFECTS__ */
const icon = (lines: string, shapes = '') =>
  createIcon({ viewBox: '0 0 24 24', lineWidth: 2 }, ({ fill }) => (
    <>
      <Path d={lines} />
      <Path d={shapes} fill={fill} fillRule="evenodd" />
    </>
  ));

const box = 'M5 4h14a1 1 0 0 1 1 1v14a1 1 0 0 1-1 1H5a1 1 0 0 1-1-1V5a1 1 0 0 1 1-1z';
const circle = 'M12 3a9 9 0 1 0 0 18 9 9 0 0 0 0-18z';
/**
 * The lower two lines stop at x = 12, which leaves the bottom right corner free for the triangle
 * or the plus sign of the watchlist icons.
 */
const list = 'M4 6h16M4 12h8M4 18h8';
const speaker = 'M4 9.5h3L11.5 6v12L7 14.5H4z';
const star = 'M12 3l2.8 5.7 6.2.9-4.5 4.4 1.1 6.2L12 17.3l-5.6 2.9L7.5 14 3 9.6l6.2-.9z';
const triangle = 'M7 4.5v15L19 12z';

export const Arrow = icon('M4 12h16M13 5l7 7-7 7');
export const ArrowDownIcon = icon('M5 8.5l7 7 7-7');
export const ArrowRight = icon('M8.5 5l7 7-7 7');
export const ArrowLeft = icon('M15.5 5l-7 7 7 7');
export const Checkbox = icon(`${box}M8 12l3 3 5-6`);
export const CheckboxBlank = icon(box);
/**
 * Box and tick must stay in one string: under the `evenodd` rule, the area inside both outlines
 * isn't filled, so the tick becomes a hole in the box.
 */
export const CheckboxFilled = icon('', `${box}M5.6 12.4l5.5 5.5 7.3-8.7-3-2.6-4.5 5.4-2.5-2.4z`);
export const Close = icon('M6 6l12 12M18 6L6 18');
export const DotsMenu = icon(
  '',
  'M12 4.5a.5.5 0 1 0 0 1 .5.5 0 0 0 0-1zM12 11.5a.5.5 0 1 0 0 1 .5.5 0 0 0 0-1zM12 18.5a.5.5 0 1 0 0 1 .5.5 0 0 0 0-1z',
);
/**
 * Both arcs have their centre at (3, 19), with radii of 7.5 and 3.5. The last segment is just 0.01
 * long, so it looks like a dot at that point.
 */
export const Chromecast = icon(
  'M3 8V5h18v14h-7M3 11.5a7.5 7.5 0 0 1 7.5 7.5M3 15.5A3.5 3.5 0 0 1 6.5 19M3 19h.01',
);
export const Filter = icon('M4 5h16l-6 7.5V18l-4 2v-7.5z');
export const Fullscreen = icon('M4 9V4h5M15 4h5v5M20 15v5h-5M9 20H4v-5');
export const Info = icon(`${circle}M12 11.5v5M12 7.5h.01`);
export const Lock = icon('M8 11V8a4 4 0 0 1 8 0v3', 'M6 11h12v9H6z');
export const Microphone = icon(
  'M5.5 11a6.5 6.5 0 0 0 13 0M12 17.5V21M9 21h6',
  'M12 3a2.5 2.5 0 0 1 2.5 2.5V11a2.5 2.5 0 0 1-5 0V5.5A2.5 2.5 0 0 1 12 3z',
);
export const PlaySolid = icon('', triangle);
export const Playlist = icon('M7 4h10M4 8h16v12H4z', 'M11 12v4l3-2z');
export const PlayCircle = icon(circle, 'M10.5 9v6l4.5-3z');
export const PlayCircleSolid = icon('', `${circle}M8.5 6.5v11L17 12z`);
export const PlayFromBeginning = icon('M4 4v5h5M4.5 9a8.3 8.3 0 1 1-.6 5', 'M10.5 10v4l3-2z');
export const PluginsIcon = icon('M9 3v5M15 3v5M6 8h12v3.5a6 6 0 0 1-12 0zM12 17.5V21');
export const Play = icon(triangle);
export const Sort = icon('M7 5v14M3.5 15.5L7 19l3.5-3.5M17 19V5M13.5 8.5L17 5l3.5 3.5');
/**
 * The surface is the left half of `star`, closed along x = 12, so the icon looks half filled.
 */
export const Star = icon(star, 'M12 3v14.3l-5.6 2.9L7.5 14 3 9.6l6.2-.9z');
export const StarLine = icon(star);
export const StarSolid = icon('', star);
export const Shared = icon(
  'M6 12l12-6.5M6 12l12 6.5',
  'M5 11h2v2H5zM17 4.5h2v2h-2zM17 17.5h2v2h-2z',
);
export const Search = icon('M10.5 4a6.5 6.5 0 1 0 0 13 6.5 6.5 0 0 0 0-13zM15.5 15.5L20 20');
export const MoveDown = icon('M5 4h14M12 8.5V20M6.5 14.5L12 20l5.5-5.5');
export const MoveUp = icon('M5 20h14M12 15.5V4M6.5 9.5L12 4l5.5 5.5');
export const WatchlistPlay = icon(list, 'M16 12.5v6l4.5-3z');
export const VolumeMuted = icon('M16 9.5l5 5M21 9.5l-5 5', speaker);
export const VolumeOn = icon('M15.5 9a4.5 4.5 0 0 1 0 6M18.5 6a8.5 8.5 0 0 1 0 12', speaker);
export const WatchlistAdd = icon(`${list}M17.5 12v7M14 15.5h7`);
