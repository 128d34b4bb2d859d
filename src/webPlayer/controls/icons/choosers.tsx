/*
 * Picks the icon that matches a state: AirPlay and Chromecast choose between finished icon
 * components, while the volume icon draws every level and marks the current one with a class name.
 */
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

export const AirPlayIcon = ({ isAirPlaying }: { isAirPlaying?: boolean }) =>
  isAirPlaying ? <AirPlayConnectedIcon /> : <AirPlayDisconnectedIcon />;

/**
 * States that are not listed here, and an undefined state, fall back to the disconnected icon.
 */
const castIcons: Partial<Record<CastState, typeof CastConnectedIcon>> = {
  [CastStates.CONNECTED]: CastConnectedIcon,
  [CastStates.CONNECTING]: CastConnectingIcon,
};

/**
 * `castState` is taken out of the properties so that it doesn't end up as an attribute of the
 * `svg` element.
 */
export function ChromecastIcon({ castState, ...props }: IconProps & { castState?: CastState }) {
  const Icon = (castState && castIcons[castState]) ?? CastDisconnectedIcon;
  return <Icon {...props} />;
}

/**
 * Each limit belongs to the level above it: 0.25 is "mid" and 0.75 is "high". Muting wins over the
 * volume.
 */
function getVolumeLevel(isMuted: boolean, volume: number) {
  if (isMuted || volume === 0) return 'muted';
  if (volume < 0.25) return 'low';
  return volume < 0.75 ? 'mid' : 'high';
}

/**
 * The keys must match the results of `getVolumeLevel`, because both become part of the class names
 * that the style sheet pairs up.
 */
const levelPaths = {
  muted: 'M385 185l110 110M495 185L385 295',
  low: 'M326 189a80 80 0 0 1 0 102',
  mid: 'M387 137a160 160 0 0 1 0 206',
  high: 'M449 86a240 240 0 0 1 0 308',
};

/**
 * Contains the shapes for all volume levels. The style sheet displays only those of the current level.
 */
export const VolumeIcon = memo(
  ({ muted = false, volume = 1 }: { muted?: boolean; volume?: number }) => (
    <svg
      aria-hidden="true"
      viewBox="0 0 576 480"
      className={css(
        'tk-icon',
        'tk-icon__volume',
        `tk-icon__volume--${getVolumeLevel(muted, volume)}`,
      )}
    >
      <path className="tk-icon__volume-speaker" d="M70 190h85l110-90v280l-110-90H70z" />
      {Object.entries(levelPaths).map(([name, d]) => (
        <path key={name} className={`tk-icon__volume-${name}`} d={d} />
      ))}
    </svg>
  ),
);
