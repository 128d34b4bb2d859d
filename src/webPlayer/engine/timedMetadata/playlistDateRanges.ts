import { EventTypes } from '../core/events';
import { type DateRangeTag, HlsParser } from '../core/timedMetadata/HlsParser';
import { parseDateRange } from './dateRanges';
import type { TimedMetadataEventPlugin } from './TimedMetadataEventPlugin';

/** Reads the playlist beside a browser that keeps its date ranges to itself. */
export function watchPlaylist(plugin: TimedMetadataEventPlugin) {
  const { frames, logger, player } = plugin;

  const parse = (tag: DateRangeTag) => {
    try {
      return parseDateRange(tag);
    } catch (error) {
      logger.warn('daterange: failed to parse,', tag, 'error', error);
      return [];
    }
  };
  const parser = new HlsParser(({ dateRanges }) =>
    frames.next({ data: dateRanges.flatMap(parse) }),
  );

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
