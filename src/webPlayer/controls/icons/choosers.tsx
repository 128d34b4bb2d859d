import { memo } from 'react';
import { type CastState, CastStates } from '../../engine/core/constants';
import { css } from '../helpers/css';
import type { IconProps } from './icon';
import {
  AirPlayConnectedIcon,
  AirPlayDisconnectedIcon,
  CastConnectedIcon,
  CastConnectingIcon,
  CastDisconnectedIcon,
} from './icons';

/** Icons that show how something stands. */

export const AirPlayIcon = ({ isAirPlaying }: { isAirPlaying?: boolean }) =>
  isAirPlaying ? <AirPlayConnectedIcon /> : <AirPlayDisconnectedIcon />;

const castIcons: Partial<Record<CastState, typeof CastConnectedIcon>> = {
  [CastStates.CONNECTED]: CastConnectedIcon,
  [CastStates.CONNECTING]: CastConnectingIcon,
};

export function ChromecastIcon({ castState, ...props }: IconProps & { castState?: CastState }) {
  const Icon = (castState && castIcons[castState]) ?? CastDisconnectedIcon;
  return <Icon {...props} />;
}

function volumeLevel(isMuted: boolean, volume: number) {
  if (isMuted || volume === 0) return 'muted';
  if (volume < 0.25) return 'low';
  return volume < 0.75 ? 'mid' : 'high';
}

const waves = {
  muted: 'M388 184l112 112M500 184L388 296',
  low: 'M384 192a68 68 0 0 1 0 96',
  mid: 'M430 144a136 136 0 0 1 0 192',
  high: 'M476 96a204 204 0 0 1 0 288',
};

/** All of it is there at any time, and the style sheet shows what belongs to the level. */
export const VolumeIcon = memo(
  ({ muted = false, volume = 1 }: { muted?: boolean; volume?: number }) => (
    <svg
      aria-hidden="true"
      viewBox="0 0 576 480"
      className={css(
        'tk-icon',
        'tk-icon__volume',
        `tk-icon__volume--${volumeLevel(muted, volume)}`,
      )}
    >
      <path className="tk-icon__volume-speaker" d="M60 176h92l126-104v336L152 304H60z" />
      {Object.entries(waves).map(([name, d]) => (
        <path key={name} className={`tk-icon__volume-${name}`} d={d} />
      ))}
    </svg>
  ),
);
