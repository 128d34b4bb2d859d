/** Attributes of the EXT-X-DATERANGE tag in HLS playlists. */
export const DateRangeAttributes = {
  ID: 'ID',
  START_DATE: 'START-DATE',
  END_DATE: 'END-DATE',
  DURATION: 'DURATION',
  PLANNED_DURATION: 'PLANNED-DURATION',
  SCTE35_IN: 'SCTE35-IN',
  SCTE35_OUT: 'SCTE35-OUT',
  SCTE35_CMD: 'SCTE35-CMD',
} as const;

export type DateRangeTag = Record<string, string>;

interface HlsPlaylist {
  dateRanges: DateRangeTag[];
}

/**
 * Delay before a live playlist is loaded again if it doesn't state the duration of its segments, in
 * seconds.
 */
const DEFAULT_RELOAD_DELAY_SECONDS = 6;

function readAttributes(text: string): DateRangeTag {
  const pairs = text.matchAll(/([A-Z\d-]+)=(?:"([^"]*)"|([^,]*))/g);
  return Object.fromEntries(
    Array.from(pairs, ([, name, quoted, plain = '']) => [name, quoted ?? plain]),
  );
}

/**
 * Whether the response is a media file instead of a playlist. Such a file must not be loaded, because
 * it is large.
 */
const isMediaFile = ({ headers }: Response) =>
  /^(video|audio)\/(?!.*mpegurl)/i.test(headers.get('Content-Type') ?? '');

const findTagValues = (lines: string[], tag: string) =>
  lines.filter((line) => line.startsWith(tag)).map((line) => line.slice(tag.length));

/**
 * Reads the date ranges of an HLS playlist, independently of the engine that plays the stream. Reloads
 * the playlist of a live stream until the stream ends.
 */
export class HlsParser {
  private abortController?: AbortController;
  private timer?: ReturnType<typeof setTimeout>;

  constructor(private readonly onPlaylist: (playlist: HlsPlaylist) => void) {}

  start(url: string) {
    this.stop();
    this.abortController = new AbortController();
    this.read(url, this.abortController.signal);
  }

  stop() {
    this.abortController?.abort();
    clearTimeout(this.timer);
  }

  private async read(url: string, signal: AbortSignal): Promise<void> {
    // Treat a failed request like an empty playlist, so that the playlist is requested again later.
    const response = await fetch(url, { signal }).catch(() => undefined);
    if (signal.aborted) return;
    if (response && isMediaFile(response)) return this.stop();
    const text = response?.ok ? await response.text().catch(() => '') : '';
    if (signal.aborted || (text && !text.startsWith('#EXTM3U'))) return;
    const lines = text.split(/\r?\n/);
    const variant = lines.findIndex((line) => line.startsWith('#EXT-X-STREAM-INF'));
    const mediaPlaylist =
      variant < 0 ? undefined : lines.slice(variant).find((line) => /^[^#]/.test(line));
    if (mediaPlaylist) return this.read(new URL(mediaPlaylist, response?.url).href, signal);
    if (text)
      this.onPlaylist({
        dateRanges: findTagValues(lines, '#EXT-X-DATERANGE:').map(readAttributes),
      });
    if (lines.includes('#EXT-X-ENDLIST') || signal.aborted) return;
    const delaySeconds =
      Number(findTagValues(lines, '#EXT-X-TARGETDURATION:')[0]) || DEFAULT_RELOAD_DELAY_SECONDS;
    this.timer = setTimeout(() => this.read(url, signal), delaySeconds * 1000);
  }
}
