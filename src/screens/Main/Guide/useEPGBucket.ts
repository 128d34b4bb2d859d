import { useEffect, useSyncExternalStore } from 'react';
import type { EpgChannelRow } from '../Section/useSectionData';
import { EPGWindow } from './EPGWindow';

/** The windows of a page's guide rows. The page keeps them: channels far away are not drawn. */
export type EPGWindows = Map<string, EPGWindow>;

export function useEPGBucket(windows: EPGWindows, section: string, channel: EpgChannelRow) {
  const { bucketId, epgChannelsCount } = channel;
  const epgWindow = windows.get(bucketId) ?? new EPGWindow(section, bucketId);
  windows.set(bucketId, epgWindow);
  useEffect(() => epgWindow.complete(epgChannelsCount), [epgWindow, epgChannelsCount]);
  const timeRange = useSyncExternalStore(epgWindow.onChange, () => epgWindow.current);
  return { epgWindow, timeRange };
}
