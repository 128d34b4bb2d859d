import { EventTypes } from '../core/events';
import { parseDateRange } from './dateRanges';
import { HlsParser } from './HlsParser';
import type { TimedMetadataEventPlugin } from './TimedMetadataEventPlugin';
import type { TimedMetadataFrame } from './types';

/**
 * Reads the date ranges from the HLS playlist, for browsers that don't provide them. Returns a function
 * that stops reading.
 */
export function watchPlaylist(plugin: TimedMetadataEventPlugin) {
  const { frames, player } = plugin;
  const parser = new HlsParser(({ dateRanges }) => {
    const data: TimedMetadataFrame[] = [];
    for (const tag of dateRanges) {
      plugin.tryToRead('daterange', tag, () => data.push(parseDateRange(tag)));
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
