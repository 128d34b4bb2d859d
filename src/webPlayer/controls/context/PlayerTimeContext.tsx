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
import { searchIn } from './searchIn';

/** Where a video is. In seconds of the stream; what is called content leaves the breaks out. */
export interface PlayerTime {
  live: boolean;
  /** The viewer sees what was on air before. */
  isBehind: boolean;
  currentTime: number;
  duration: number;
  seekable: TimeRange;
  seekableDuration: number;
  contentTime: number;
  /** Where the viewer wants to be, from the moment when he says so. */
  optimisticTime: number;
  optimisticContentTime: number;
  contentDuration: number;
  /** Whether there is more than what is on air. */
  isSearchable: boolean;
  /** Whether the viewer may go there now. */
  canNudge: boolean;
  /** Nothing while no break plays. */
  breakStatus?: BreakStatus;
}

const atRest: PlayerTime = {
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
  isSearchable: true,
  canNudge: false,
};

const PlayerTimeContext = createContext(atRest);
const JumpsContext = createContext<Jumps | undefined>(undefined);

export const usePlayerTimeContext = () => use(PlayerTimeContext);
/** The way through the video with a key that may be held; nothing without a player. */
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

/** Drawn some times a second, and apart from all else for that. */
export function PlayerTimeContextProvider({ player, breaks, children, ...props }: Props) {
  const [time, setTime] = useState(atRest);
  const [jumps, setJumps] = useState<Jumps>();

  const isSearchable = () => !player.getIsLive() || player.getHandler().getCanDvr();
  const canNudge = useEffectEvent(() => !props.isPlayingBreak && isSearchable());
  const read = useEffectEvent((target: number) => {
    const live = player.getIsLive();
    const currentTime = player.getCurrentTime();
    const duration = player.getDuration();
    const seekable = player.getSeekableRange();
    const contentAt = (second: number) => getContentTimeFromStreamTime(second, breaks);
    setTime({
      live,
      isBehind: live && seekable.end - currentTime > player.getConfig().liveToleranceSeconds,
      currentTime,
      duration,
      seekable,
      seekableDuration: seekable.end - seekable.start,
      contentTime: contentAt(currentTime),
      optimisticTime: target,
      optimisticContentTime: contentAt(target),
      contentDuration: contentAt(duration),
      isSearchable: isSearchable(),
      canNudge: canNudge(),
      breakStatus: player.findPlugin(isPlayingBreak)?.getBreakStatus(),
    });
  });
  const getTimeout = useEffectEvent(() => props.optimisticSeekingTimeout);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a break changes what is read
  useLayoutEffect(() => {
    if (jumps) read(jumps.position());
  }, [jumps, breaks, props.isPlayingBreak]);
  useLayoutEffect(() => {
    const { jumps, end } = searchIn(player, {
      canSearch: () => canNudge(),
      getTimeout: () => getTimeout(),
    });
    jumps.onMove(() => read(jumps.position()));
    setJumps(jumps);
    return end;
  }, [player]);

  return (
    <JumpsContext value={jumps}>
      <PlayerTimeContext value={time}>{children}</PlayerTimeContext>
    </JumpsContext>
  );
}
