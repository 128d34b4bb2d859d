/*
 * Draws the player's icons as single SVG paths, looked up by name. The jump icons also show the
 * number of seconds, taken from the same constant that the rewind and fast forward buttons use, so
 * the two can't differ.
 */
import { LONG_JUMP_SECONDS } from './jumpSeconds';

/**
 * Rounded rectangle from 3 to 21 across and 5 to 19 down, shared by two icons. The strokes
 * appended to it begin with an absolute `M`, so they don't depend on where this path ends.
 */
const frame =
  'M5.5 5h13A2.5 2.5 0 0 1 21 7.5v9a2.5 2.5 0 0 1-2.5 2.5h-13A2.5 2.5 0 0 1 3 16.5v-9A2.5 2.5 0 0 1 5.5 5z';

/** Paths of the icons, which are 24 units wide and high. */
export const iconPaths = {
  rewind: 'M11.5 4.5h.5a8 8 0 1 1-7.6 5.5M14.2 1.7l-2.8 2.8 2.8 2.8',
  forward: 'M12.5 4.5H12a8 8 0 1 0 7.6 5.5M9.8 1.7l2.8 2.8-2.8 2.8',
  play: 'M7.5 5v14l11.5-7z',
  pause: 'M7 5.5h2.6v13H7zM14.4 5.5H17v13h-2.6z',
  goLive: 'M5 6.5v11l8.5-5.5zM18 6v12',
  tracks: `${frame}M6.5 11.5h5M14.5 11.5h3M6.5 15h3M12.5 15h5`,
  noSubtitles: `${frame}M4 21 20 3`,
  chapters: 'M9 6h11M9 12h11M9 18h11M4.5 6h.01M4.5 12h.01M4.5 18h.01',
  guide:
    'M6 5h12a2 2 0 0 1 2 2v11a2 2 0 0 1-2 2H6a2 2 0 0 1-2-2V7a2 2 0 0 1 2-2zM4 9.5h16M8 3v3.5M16 3v3.5M8 13h3M14 13h2M8 16.5h2M13 16.5h3',
  fights:
    'M7 4h10v5.5a5 5 0 0 1-10 0zM7 6H4v1a3.5 3.5 0 0 0 3.3 3.5M17 6h3v1a3.5 3.5 0 0 1-3.3 3.5M12 14.5V20M8 20h8',
  favourite: 'M12 20s-8-4.7-8-10.4A4.4 4.4 0 0 1 12 7a4.4 4.4 0 0 1 8 2.6C20 15.3 12 20 12 20z',
  watchlist: 'M3.5 5h13M3.5 9.7h13M3.5 14.3h8M3.5 19h8M18 12.5v7M14.5 16h7',
  videos:
    'M6.5 3.5h11M4.8 6.8h14.4M5 10h14a2 2 0 0 1 2 2v6.5a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2V12a2 2 0 0 1 2-2zM10.5 13v4.5l3.8-2.25z',
  chosen: 'm5 12.5 4.5 4.5L19 7.5',
};

/**
 * Derived from the keys, so a new path extends the type and a misspelt name fails to compile.
 */
export type IconName = keyof typeof iconPaths;

export const Icon = ({ name }: { name: IconName }) => (
  <svg viewBox="0 0 24 24" className="player-icon" data-icon={name} aria-hidden="true">
    <path d={iconPaths[name]} />
    {(name === 'rewind' || name === 'forward') && (
      <text x="12" y="15.2" textAnchor="middle">
        {LONG_JUMP_SECONDS}
      </text>
    )}
  </svg>
);
