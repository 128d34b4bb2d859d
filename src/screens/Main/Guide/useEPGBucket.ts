import { useEffect, useSyncExternalStore } from 'react';
import { everySecond } from '../../../components/everySecond';
import { useIsScreenVisible } from '../../../components/useIsScreenVisible';
import type { EpgChannelRow } from '../Section/useSectionData';
import { EPGWindow } from './EPGWindow';

/** The windows of the guides of a page, by bucket. The page keeps them, since distant rows are not rendered. */
export type EPGWindows = Map<string, EPGWindow>;

export function useEPGBucket(windows: EPGWindows, section: string, channel: EpgChannelRow) {
  const { bucketId, epgChannelsCount } = channel;
  const epgWindow = windows.get(bucketId) ?? new EPGWindow(section, bucketId);
  windows.set(bucketId, epgWindow);
  useEffect(() => epgWindow.handleChannels(epgChannelsCount), [epgWindow, epgChannelsCount]);
  const isInFront = useIsScreenVisible();
  useEffect(() => {
    if (!isInFront) return;
    epgWindow.follow();
    return everySecond(epgWindow.follow);
  }, [epgWindow, isInFront]);
  const timeRange = useSyncExternalStore(epgWindow.onChange, () => epgWindow.current);
  return { epgWindow, timeRange };
}
