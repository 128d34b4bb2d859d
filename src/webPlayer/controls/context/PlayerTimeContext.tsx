import {
  createContext,
  type ReactNode,
  use,
  useEffectEvent,
  useLayoutEffect,
  useState,
} from 'react';
import type { Jumps } from '../../../platform/player/controls/jumps';
import type { Player } from '../../engine/core/Player';
import { AdvertisingPluginBase } from '../../engine/core/plugins/advertising/AdvertisingPluginBase';
import {
  type AdBreak,
  type BreakStatus,
  getContentTimeFromStreamTime,
} from '../../engine/core/plugins/advertising/breaks';
import type { TimeRange } from '../../engine/core/types';
import { createPlayerJumps } from './createPlayerJumps';

/**
 * Times of the current video, in seconds. Times with "content" in their names don't include the
 * advertisement breaks.
 */
export interface PlayerTime {
  live: boolean;
  /**
   * Whether a live stream is played behind its live position, for example because the viewer has paused
   * or seeked back.
   */
  isBehind: boolean;
  currentTime: number;
  duration: number;
  seekable: TimeRange;
  seekableDuration: number;
  contentTime: number;
  /** The target position while a seek is pending, otherwise the current position. */
  optimisticTime: number;
  optimisticContentTime: number;
  contentDuration: number;
  /** Whether the viewer can seek in this video. False for a live stream that can't be rewound. */
  isSeekable: boolean;
  /**
   * Whether the viewer can seek at the moment. Unlike `isSeekable`, this is also false during
   * advertisement breaks.
   */
  canNudge: boolean;
  /** Undefined while no advertisement break is playing. */
  breakStatus?: BreakStatus;
}

const initialTime: PlayerTime = {
  live: false,
  isBehind: false,
  currentTime: 0,
  duration: 0,
  seekable: { start: 0, end: 0 },
  seekableDuration: 0,
  contentTime: 0,
  optimisticTime: 0,
  optimisticContentTime: 0,
  contentDuration: 0,
  isSeekable: true,
  canNudge: false,
};

const PlayerTimeContext = createContext(initialTime);
const JumpsContext = createContext<Jumps | undefined>(undefined);

export const usePlayerTimeContext = () => use(PlayerTimeContext);
/** Returns the functions that seek when a key is pressed or held, or undefined without a player. */
export const useJumps = () => use(JumpsContext);

const isPlayingBreak = (plugin: object): plugin is AdvertisingPluginBase =>
  plugin instanceof AdvertisingPluginBase && plugin.getBreakStatus() !== undefined;

interface Props {
  player: Player;
  breaks: AdBreak[];
  isPlayingBreak: boolean;
  optimisticSeekingTimeout: number;
  children: ReactNode;
}

/**
 * Provides the current position to all child controls. The position changes several times a second. It
 * has a separate context, so that controls that don't display it aren't rendered each time.
 */
export function PlayerTimeContextProvider({ player, breaks, children, ...props }: Props) {
  const [time, setTime] = useState(initialTime);
  const [jumps, setJumps] = useState<Jumps>();

  const isSeekable = () => !player.getIsLive() || player.getHandler().getCanDvr();
  const canNudge = useEffectEvent(() => !props.isPlayingBreak && isSeekable());
  const read = useEffectEvent((target: number) => {
    const live = player.getIsLive();
    const currentTime = player.getCurrentTime();
    const duration = player.getDuration();
    const seekable = player.getSeekableRange();
    const contentAt = (second: number) => getContentTimeFromStreamTime(second, breaks);
    setTime({
      live,
      isBehind: live && !player.getIsAtLiveEdge(),
      currentTime,
      duration,
      seekable,
      seekableDuration: seekable.end - seekable.start,
      contentTime: contentAt(currentTime),
      optimisticTime: target,
      optimisticContentTime: contentAt(target),
      contentDuration: contentAt(duration),
      isSeekable: isSeekable(),
      canNudge: canNudge(),
      breakStatus: player.findPlugin(isPlayingBreak)?.getBreakStatus(),
    });
  });
  const getTimeout = useEffectEvent(() => props.optimisticSeekingTimeout);

  // biome-ignore lint/correctness/useExhaustiveDependencies: `read` uses the breaks
  useLayoutEffect(() => {
    if (jumps) read(jumps.position());
  }, [jumps, breaks, props.isPlayingBreak]);
  useLayoutEffect(() => {
    const { jumps, dispose } = createPlayerJumps(player, {
      canSeek: () => canNudge(),
      getTimeout: () => getTimeout(),
    });
    jumps.onMove(() => read(jumps.position()));
    setJumps(jumps);
    return dispose;
  }, [player]);

  return (
    <JumpsContext value={jumps}>
      <PlayerTimeContext value={time}>{children}</PlayerTimeContext>
    </JumpsContext>
  );
}
