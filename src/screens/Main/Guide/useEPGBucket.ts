import { useEffect, useSyncExternalStore } from 'react';
import { everySecond } from '../../../components/everySecond';
import { useIsInFront } from '../../../components/useIsInFront';
import type { EpgChannelRow } from '../Section/useSectionData';
import { EPGWindow } from './EPGWindow';

/** The windows of a page's guide rows. The page keeps them: channels far away are not drawn. */
export type EPGWindows = Map<string, EPGWindow>;

export function useEPGBucket(windows: EPGWindows, section: string, channel: EpgChannelRow) {
  const { bucketId, epgChannelsCount } = channel;
  const epgWindow = windows.get(bucketId) ?? new EPGWindow(section, bucketId);
  windows.set(bucketId, epgWindow);
  useEffect(() => epgWindow.complete(epgChannelsCount), [epgWindow, epgChannelsCount]);
  const isInFront = useIsInFront();
  useEffect(() => {
    if (!isInFront) return;
    epgWindow.follow();
    return everySecond(epgWindow.follow);
  }, [epgWindow, isInFront]);
  const timeRange = useSyncExternalStore(epgWindow.onChange, () => epgWindow.current);
  return { epgWindow, timeRange };
}
