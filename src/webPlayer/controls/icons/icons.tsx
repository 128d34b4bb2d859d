/*
 * Builds the icon components of the player from SVG paths. `icon` makes those that accept SVG
 * properties, `fixedIcon` those that take none, and the nudge icons draw their own `svg` element.
 * The drawings are evaluated once, when the module loads, so shared pieces such as the cast screen
 * must be defined above the icons that use them. Icons with a larger view box scale up drawings
 * made in smaller units.
 */
import { memo } from 'react';
import { gear } from '../../../foundation/theme/gear';
import { iconPaths } from '../../../platform/player/controls/Icon';
import { LONG_JUMP_SECONDS } from '../../../platform/player/controls/jumpSeconds';
import { fixedIcon, icon, scaleSquare } from './icon';

/** Coordinates in which most icons are drawn. The style sheet sets the displayed size. */
const square = { viewBox: '0 0 24 24' };
/**
 * Drawings of 24 units need a scale of 512 / 24, about 21.3, to fill this frame; `scaleSquare`
 * applies it.
 */
const large = { viewBox: '0 0 512 512' };

const screen =
  'M5.5 5h13A2.5 2.5 0 0 1 21 7.5v9a2.5 2.5 0 0 1-2.5 2.5h-13A2.5 2.5 0 0 1 3 16.5v-9A2.5 2.5 0 0 1 5.5 5z';

/**
 * Centred on x = 12, the middle of the 24-unit square. `y` is the baseline of the text, so it lies
 * below the middle to make the digits look centred.
 */
const numeral = (text: string) => (
  <text x="12" y="15.2" textAnchor="middle">
    {text}
  </text>
);

export const AdsSkipAdIcon = icon(
  'ads-skip-ad',
  { viewBox: '0 0 56 56' },
  <path d="M21 12l16 16-16 16" strokeLinecap="butt" strokeLinejoin="miter" />,
);

/**
 * The view box starts at 7, 9 instead of 0, 0, which crops the empty margin around the drawing.
 * Both AirPlay icons share it, so the screen doesn't move when the state changes.
 */
const airPlayFrame = { viewBox: '7 9 22 20', height: '100%' };
const airPlayScreen = (
  <>
    <path d="M13 23.5h-2.5a2 2 0 0 1-2-2v-9a2 2 0 0 1 2-2h15a2 2 0 0 1 2 2v9a2 2 0 0 1-2 2H23" />
    <path className="tk-icon__filled" d="M18 22.5l3.8 4.8h-7.6z" />
  </>
);
export const AirPlayDisconnectedIcon = icon('air-play-disconnected', airPlayFrame, airPlayScreen);
export const AirPlayConnectedIcon = icon(
  'air-play-connected',
  airPlayFrame,
  <>
    {airPlayScreen}
    <path className="tk-icon__filled" d="M12.3 14.3h11.4v3.4H12.3z" />
  </>,
);

export const CaretDown = icon(
  'caret-down',
  square,
  <path className="tk-icon__filled" d="M8.5 10.5h7L12 14z" />,
);

const castScreen =
  'M3 8V7.5A2.5 2.5 0 0 1 5.5 5h13A2.5 2.5 0 0 1 21 7.5v9a2.5 2.5 0 0 1-2.5 2.5h-4';
/**
 * The elements carry their own keys because `castMark` renders them as an array from
 * `Object.values`. The names also identify the lit mark in `connecting`.
 */
const castMarks = {
  dot: <path key="dot" className="tk-icon__filled" d="M3 17.7A1.3 1.3 0 0 1 4.3 19H3z" />,
  middle: <path key="middle" d="M3 15a4 4 0 0 1 4 4" />,
  outer: <path key="outer" d="M3 11.5a7.5 7.5 0 0 1 7.5 7.5" />,
};
type CastMark = keyof typeof castMarks;
const castMark = (
  <>
    <path d={castScreen} />
    {Object.values(castMarks)}
  </>
);

export const CastDisconnectedIcon = icon('cast-disconnected', square, castMark);
/**
 * The view box is about 19.5 × 16 units after division by 179.4. The screen outline spans 3 to 21
 * and 5 to 19, so the translation leaves 0.75 units at the sides and 1 unit above and below for
 * the stroke.
 */
export const CastConnectedIcon = icon(
  'cast-connected',
  { viewBox: '0 0 3499.1 2870.5' },
  // Scale the drawing so that it fills the view box. The style sheet displays this icon at a smaller
  // size than icons with a margin.
  <g transform="scale(179.4) translate(-2.25 -4)">
    {castMark}
    <path className="tk-icon__filled" d="M6.5 9.3V8.5h11v7h-3.3a11 11 0 0 0-7.7-6.2z" />
  </g>,
);

/**
 * One entry for each step of the animation: the class name suffix that the style sheet addresses,
 * and the mark drawn at full opacity in that step.
 */
const connecting: [step: string, lit: CastMark][] = [
  ['zero', 'dot'],
  ['one', 'middle'],
  ['two', 'outer'],
];
/**
 * Draws the whole icon three times, once per step, with the unlit marks at an opacity of 0.3. In
 * step "one", for example, the middle arc is bright while the dot and the outer arc are dim.
 */
export const CastConnectingIcon = icon(
  'cast-connecting',
  square,
  connecting.map(([step, lit]) => (
    <g key={step} className={`tk-icon--cast-state-${step}`} stroke="#fff" fill="none">
      <path d={castScreen} />
      {Object.entries(castMarks).map(([name, mark]) => (
        <g key={name} opacity={name === lit ? undefined : '0.3'}>
          {mark}
        </g>
      ))}
    </g>
  )),
);

/**
 * `memo` skips rendering while the properties stay the same.
 */
export const CheckIcon = memo(
  icon('check', { viewBox: '0 0 30 30' }, <path d="M6 15.5l6 6L24 9" />),
);

/**
 * The name is empty because it has no effect: `icon` spreads the frame after its own class name,
 * so the `className` given here replaces the `tk-icon` classes. The same holds for `ChevronRight`.
 */
export const ChevronLeft = icon(
  '',
  { ...square, className: 'icon icon--chevron-left' },
  <path d="M14.5 6l-6 6 6 6" />,
);
export const ChevronRight = icon(
  '',
  { ...square, className: 'icon icon--chevron-right' },
  <path d="M9.5 6l6 6-6 6" />,
);

export const Close = icon('close', square, <path d="M6 6l12 12M18 6L6 18" />);

/**
 * The factor maps 30 units of the gear path to the 512 units of the frame, unlike `scaleSquare`,
 * which assumes 24.
 */
export const CogIcon = memo(
  fixedIcon(
    'cog',
    large,
    <g transform={`scale(${512 / 30})`}>
      <path d={gear} />
    </g>,
  ),
);

const fullscreenFrame = { viewBox: '0 0 448 512' };
/**
 * 24 units × 18.667 give the frame's width of 448. The height is 512, so moving the drawing down
 * by 32, half of the difference, centres it.
 */
const corners = (d: string) => (
  <g transform="translate(0 32) scale(18.667)">
    <path d={d} />
  </g>
);
export const EnterFullscreenIcon = memo(
  fixedIcon(
    'enter-fullscreen',
    fullscreenFrame,
    corners(
      'M3 8V5a2 2 0 0 1 2-2h3M16 3h3a2 2 0 0 1 2 2v3M21 16v3a2 2 0 0 1-2 2h-3M8 21H5a2 2 0 0 1-2-2v-3',
    ),
  ),
);
export const ExitFullscreenIcon = memo(
  fixedIcon(
    'exit-fullscreen',
    fullscreenFrame,
    corners(
      'M8 3v3a2 2 0 0 1-2 2H3M21 8h-3a2 2 0 0 1-2-2V3M16 21v-3a2 2 0 0 1 2-2h3M3 16h3a2 2 0 0 1 2 2v3',
    ),
  ),
);

/**
 * `fill` is an attribute of the `svg` element here, so a caller of these two icons can override it
 * with a property.
 */
const jumpFrame = { viewBox: '0 0 35 27', fill: 'none' };
export const ForwardIcon = icon(
  'forward',
  jumpFrame,
  <path className="tk-icon__filled" d="M2 4v19l12.5-9.5zM17 4v19l12.5-9.5zM33 4v19" />,
);
export const RewindIcon = icon(
  'rewind',
  jumpFrame,
  <path className="tk-icon__filled" d="M33 4v19l-12.5-9.5zM18 4v19L5.5 13.5zM2 4v19" />,
);

/**
 * The number is fixed text, whereas the nudge icons display `LONG_JUMP_SECONDS`.
 */
export const ForwardTenIcon = fixedIcon(
  'forward-ten',
  square,
  <>
    <path d={iconPaths.forward} />
    {numeral('10')}
  </>,
);
export const ReplayTenIcon = fixedIcon(
  'replay-ten',
  square,
  <>
    <path d={iconPaths.rewind} />
    {numeral('10')}
  </>,
);

export const HeadphonesIcon = memo(
  fixedIcon(
    'headphones',
    large,
    scaleSquare(
      512,
      <path d="M4 17v-4.5a8 8 0 0 1 16 0V17M4 14h2.5A1.5 1.5 0 0 1 8 15.5v3A1.5 1.5 0 0 1 6.5 20H6a2 2 0 0 1-2-2zM20 14h-2.5a1.5 1.5 0 0 0-1.5 1.5v3a1.5 1.5 0 0 0 1.5 1.5h.5a2 2 0 0 0 2-2z" />,
    ),
  ),
);

/**
 * With the even-odd rule, the two rectangles inside the circle become holes, so the letter "i"
 * shows the background whatever direction the paths are drawn in.
 */
export const InfoIcon = icon(
  'info',
  square,
  <path
    className="tk-icon__filled"
    fillRule="evenodd"
    d="M12 4.7a7.3 7.3 0 1 1 0 14.6 7.3 7.3 0 0 1 0-14.6zM10.3 10.3v6.8h3.4v-6.8zM10.3 6.7v3.4h3.4V6.7z"
  />,
);

export const InstantReplayIcon = fixedIcon(
  'instant-replay',
  large,
  scaleSquare(
    512,
    <>
      <path d={iconPaths.rewind} />
      <path d="M12 8.5v4l2.7 1.6" />
    </>,
  ),
);

/**
 * Sets size, colours and stroke as attributes and has no `tk-icon` class, so it doesn't depend on
 * the styles of that class. The returned component ignores properties. The drawing is scaled by 30
 * / 24 = 1.25, which makes the font size 8.75 units of the view box.
 */
const nudgeIcon = (arrow: string) => () => (
  <svg
    aria-hidden="true"
    viewBox="0 0 30 30"
    width="30"
    height="30"
    fill="none"
    stroke="#F2F2F2"
    strokeWidth="1.5"
  >
    <g transform={`scale(${30 / 24})`} strokeLinecap="round" strokeLinejoin="round">
      <path d={arrow} />
      <text x="12" y="15.2" textAnchor="middle" fontSize="7" fill="#F2F2F2" stroke="none">
        {LONG_JUMP_SECONDS}
      </text>
    </g>
  </svg>
);
export const NudgeBackwardIcon = nudgeIcon(iconPaths.rewind);
export const NudgeForwardIcon = nudgeIcon(iconPaths.forward);

export const OpenInNewIcon = icon(
  'open-in-new',
  square,
  <path d="M11 5H6.5A1.5 1.5 0 0 0 5 6.5v11A1.5 1.5 0 0 0 6.5 19h11a1.5 1.5 0 0 0 1.5-1.5V13M14.5 4.5h5v5M19 5l-8.5 8.5" />,
);

/** The play and the pause icon have the same dimensions, because they replace each other. */
const playFrame = { viewBox: '0 0 89 102' };
/**
 * The bars reach from x = 5 to x = 84, as does the triangle of `PlayIcon`, so the button doesn't
 * appear to shift when one replaces the other.
 */
export const PauseIcon = memo(
  fixedIcon(
    'pause',
    playFrame,
    <path className="tk-icon__filled" d="M5 5h17v92H5zM67 5h17v92H67z" />,
  ),
);
export const PlayIcon = memo(
  fixedIcon('play', playFrame, <path className="tk-icon__filled" d="M5 6v90l79-45z" />),
);

export const PictureInPictureIcon = icon(
  'pip',
  square,
  <>
    <path d={screen} />
    <path className="tk-icon__filled" d="M13 13h4.5v2.5H13z" />
  </>,
);

export const ReplayIcon = fixedIcon('replay', square, <path d={iconPaths.rewind} />);

/**
 * The shape is filled with the text colour of its surroundings unless a caller passes another
 * `fill`.
 */
export const ShareIcon = icon(
  'share',
  { viewBox: '0 0 576 512', fill: 'currentColor' },
  <path d="M344 72l176 152-176 152v-92c-144 0-230 40-288 156 12-176 104-270 288-280z" />,
);

/**
 * `scaleSquare` enlarges the shared 24-unit path to the frame, so both numbers must stay 512.
 */
export const TextTracksIcon = memo(
  fixedIcon('text-tracks', large, scaleSquare(512, <path d={iconPaths.tracks} />)),
);
