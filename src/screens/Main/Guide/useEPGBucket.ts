import { useEffect, useSyncExternalStore } from 'react';
import { everySecond } from '../../../components/everySecond';
import { useIsScreenVisible } from '../../../components/useIsScreenVisible';
import type { EpgChannelRow } from '../Section/useSectionData';
import { EPGWindow } from './EPGWindow';

/**
 * The displayed hours of each guide on a page, by bucket id. The page stores them, because the list
 * removes rows that are out of view.
 */
export type EPGWindows = Map<string, EPGWindow>;

export function useEPGBucket(windows: EPGWindows, section: string, channel: EpgChannelRow) {
  const { bucketId, epgChannelsCount } = channel;
  const epgWindow = windows.get(bucketId) ?? new EPGWindow(section, bucketId);
  windows.set(bucketId, epgWindow);
  useEffect(() => epgWindow.handleChannels(epgChannelsCount), [epgWindow, epgChannelsCount]);
  const isScreenVisible = useIsScreenVisible();
  useEffect(() => {
    if (!isScreenVisible) return;
    epgWindow.followClock();
    return everySecond(epgWindow.followClock);
  }, [epgWindow, isScreenVisible]);
  const timeRange = useSyncExternalStore(epgWindow.onChange, () => epgWindow.current);
  return { epgWindow, timeRange };
}
