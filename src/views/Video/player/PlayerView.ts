import type { ComponentType } from 'react';
import type { NativePlayerViewProps } from '../../../platform/player/contract';
import { NativePlayerView } from '../../../platform/player/NativePlayerView';
import type { PlayerSource } from '../source/PlayerSource';

export interface PlayerViewProps extends NativePlayerViewProps {
  /** The stream to play. `source` describes the same stream in the format of native players. */
  stream: PlayerSource;
}

/** The device's video player. Builds for platforms without one use `web/PlayerView` instead. */
export const PlayerView: ComponentType<PlayerViewProps> = NativePlayerView;
