import { EventTypes } from '../core/events';
import { parseDateRange } from './dateRanges';
import { HlsParser } from './HlsParser';
import type { TimedMetadataEventPlugin } from './TimedMetadataEventPlugin';
import type { TimedMetadataFrame } from './types';

/** Reads the playlist beside a browser that keeps its date ranges to itself. */
export function watchPlaylist(plugin: TimedMetadataEventPlugin) {
  const { frames, player } = plugin;
  const parser = new HlsParser(({ dateRanges }) => {
    const data: TimedMetadataFrame[] = [];
    for (const tag of dateRanges) {
      plugin.attempt('daterange', tag, () => data.push(parseDateRange(tag)));
    }
    frames.next({ data });
  });

  const handleSafariDateRange = () => {
    parser.stop();
    const url = player.getSourceUrl();
    if (url) parser.start(url);
  };
  player.on(EventTypes.LOAD_START, handleSafariDateRange);
  return () => {
    player.off(EventTypes.LOAD_START, handleSafariDateRange);
    parser.stop();
  };
}
