import { memo } from 'react';
import { gear } from '../../../foundation/theme/gear';
import { lines } from '../../../platform/player/controls/Icon';
import { fixedIcon, icon, onSquare } from './icon';

/**
 * The drawings of the controls. The style sheet gives them their colour, their size and the width of
 * their lines.
 */

const square = { viewBox: '0 0 24 24' };
const large = { viewBox: '0 0 512 512' };

const screen =
  'M5.5 5h13A2.5 2.5 0 0 1 21 7.5v9a2.5 2.5 0 0 1-2.5 2.5h-13A2.5 2.5 0 0 1 3 16.5v-9A2.5 2.5 0 0 1 5.5 5z';

const numeral = (text: string) => (
  <text x="12" y="15.2" textAnchor="middle">
    {text}
  </text>
);

export const AdsSkipAdIcon = icon(
  'ads-skip-ad',
  { viewBox: '0 0 56 56' },
  <path d="M21 12l16 16-16 16" strokeWidth="6" strokeLinecap="butt" strokeLinejoin="miter" />,
);

const airPlayFrame = { viewBox: '7 9 22 20', height: '100%' };
const airPlayScreen = (
  <>
    <path d="M13 23.5h-2.5a2 2 0 0 1-2-2v-9a2 2 0 0 1 2-2h15a2 2 0 0 1 2 2v9a2 2 0 0 1-2 2H23" />
    <path className="tk-icon__filled" d="M18 21.5l5 6.5H13z" />
  </>
);
export const AirPlayDisconnectedIcon = icon('air-play-disconnected', airPlayFrame, airPlayScreen);
export const AirPlayConnectedIcon = icon(
  'air-play-connected',
  airPlayFrame,
  <>
    {airPlayScreen}
    <path className="tk-icon__filled" d="M11.5 13.5h13v5h-13z" />
  </>,
);

export const CaretDown = icon(
  'caret-down',
  square,
  <path className="tk-icon__filled" d="M8 10.5h8l-4 4z" />,
);

const castScreen = 'M2 8.5V6a2 2 0 0 1 2-2h16a2 2 0 0 1 2 2v12a2 2 0 0 1-2 2h-6';
const castMarks = {
  dot: <path key="dot" className="tk-icon__filled" d="M2 17.7A2.3 2.3 0 0 1 4.3 20H2z" />,
  middle: <path key="middle" d="M2 14.4A5.6 5.6 0 0 1 7.6 20" />,
  outer: <path key="outer" d="M2 11A9 9 0 0 1 11 20" />,
};
type CastMark = keyof typeof castMarks;
const castMark = (
  <>
    <path d={castScreen} />
    {Object.values(castMarks)}
  </>
);

export const CastDisconnectedIcon = icon('cast-disconnected', square, castMark);
export const CastConnectedIcon = icon(
  'cast-connected',
  { viewBox: '0 0 3499.1 2870.5' },
  // Without the margin that the others have.
  <g transform="scale(162) translate(-1.2 -3.1)">
    {castMark}
    <path className="tk-icon__filled" d="M5.5 7.5h13v9h-4.8a12 12 0 0 0-8.2-8z" />
  </g>,
);

const connecting: [step: string, lit: CastMark][] = [
  ['zero', 'dot'],
  ['one', 'middle'],
  ['two', 'outer'],
];
export const CastConnectingIcon = icon(
  'cast-connecting',
  { viewBox: '0 0 24 24' },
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

export const CheckIcon = memo(
  icon('check', { viewBox: '0 0 30 30' }, <path d="M6 15.5l6 6L24 9" strokeWidth="3" />),
);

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
const corners = (d: string) => (
  <g transform="translate(0 32) scale(18.667)">
    <path d={d} />
  </g>
);
export const EnterFullscreenIcon = memo(
  fixedIcon('enter-fullscreen', fullscreenFrame, corners('M4 9V4h5M15 4h5v5M20 15v5h-5M9 20H4v-5')),
);
export const ExitFullscreenIcon = memo(
  fixedIcon('exit-fullscreen', fullscreenFrame, corners('M9 4v5H4M20 9h-5V4M15 20v-5h5M4 15h5v5')),
);

const jumpFrame = { viewBox: '0 0 35 27', fill: 'none' };
export const ForwardIcon = icon(
  'forward',
  jumpFrame,
  <path d="M2 3v21l13-10.5zM17 3v21l13-10.5zM33 3v21" />,
);
export const RewindIcon = icon(
  'rewind',
  jumpFrame,
  <path d="M33 3v21L20 13.5zM18 3v21L5 13.5zM2 3v21" />,
);

export const ForwardTenIcon = fixedIcon(
  'forward-ten',
  square,
  <>
    <path d={lines.forward} />
    {numeral('10')}
  </>,
);
export const ReplayTenIcon = fixedIcon(
  'replay-ten',
  square,
  <>
    <path d={lines.rewind} />
    {numeral('10')}
  </>,
);

export const HeadphonesIcon = memo(
  fixedIcon(
    'headphones',
    large,
    onSquare(
      512,
      <path d="M4 17v-4.5a8 8 0 0 1 16 0V17M4 14h2.5A1.5 1.5 0 0 1 8 15.5v3A1.5 1.5 0 0 1 6.5 20H6a2 2 0 0 1-2-2zM20 14h-2.5a1.5 1.5 0 0 0-1.5 1.5v3a1.5 1.5 0 0 0 1.5 1.5h.5a2 2 0 0 0 2-2z" />,
    ),
  ),
);

export const InfoIcon = icon(
  'info',
  square,
  <path
    className="tk-icon__filled"
    fillRule="evenodd"
    d="M12 3a9 9 0 1 1 0 18 9 9 0 0 1 0-18zM11 10.5v6.5h2v-6.5zM11 7v2h2V7z"
  />,
);

export const InstantReplayIcon = fixedIcon(
  'instant-replay',
  large,
  onSquare(
    512,
    <>
      <path d={lines.rewind} />
      <path d="M12 8.5v4l2.7 1.6" />
    </>,
  ),
);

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
        30
      </text>
    </g>
  </svg>
);
export const NudgeBackwardIcon = nudgeIcon(lines.rewind);
export const NudgeForwardIcon = nudgeIcon(lines.forward);

export const OpenInNewIcon = icon(
  'open-in-new',
  square,
  <path d="M11 5H6.5A1.5 1.5 0 0 0 5 6.5v11A1.5 1.5 0 0 0 6.5 19h11a1.5 1.5 0 0 0 1.5-1.5V13M14.5 4.5h5v5M19 5l-8.5 8.5" />,
);

/** Both fill the same box. */
const playFrame = { viewBox: '0 0 89 102' };
export const PauseIcon = memo(
  fixedIcon(
    'pause',
    playFrame,
    <path className="tk-icon__filled" d="M0 0h26v102H0zM63 0h26v102H63z" />,
  ),
);
export const PlayIcon = memo(
  fixedIcon('play', playFrame, <path className="tk-icon__filled" d="M0 0l89 51-89 51z" />),
);

export const PictureInPictureIcon = icon(
  'pip',
  square,
  <>
    <path d={screen} />
    <path className="tk-icon__filled" d="M12 12h6.5v4.5H12z" />
  </>,
);

export const ReplayIcon = fixedIcon('replay', square, <path d={lines.rewind} />);

export const ShareIcon = icon(
  'share',
  { viewBox: '0 0 576 512', fill: 'currentColor' },
  <path d="M344 72l176 152-176 152v-92c-144 0-230 40-288 156 12-176 104-270 288-280z" />,
);

export const TextTracksIcon = memo(
  fixedIcon('text-tracks', large, onSquare(512, <path d={lines.tracks} />)),
);
