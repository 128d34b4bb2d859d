import type { ComponentType } from 'react';
import type { NativePlayerViewProps } from '../../../platform/player/contract';
import { NativePlayerView } from '../../../platform/player/NativePlayerView';
import type { PlayerSource } from '../source/PlayerSource';

export interface PlayerViewProps extends NativePlayerViewProps {
  /** What the source was made of. */
  stream: PlayerSource;
}

/** The set's player. In builds for sets that bring none, `web/PlayerView` stands in its place. */
export const PlayerView: ComponentType<PlayerViewProps> = NativePlayerView;
