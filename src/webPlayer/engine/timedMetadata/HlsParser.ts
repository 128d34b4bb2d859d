/** The attributes of an EXT-X-DATERANGE tag that have a meaning here. */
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

/** In seconds, for playlists that do not say how long their parts are. */
const USUAL_WAIT = 6;

function readAttributes(text: string): DateRangeTag {
  const pairs = text.matchAll(/([A-Z\d-]+)=(?:"([^"]*)"|([^,]*))/g);
  return Object.fromEntries(
    Array.from(pairs, ([, name, quoted, plain = '']) => [name, quoted ?? plain]),
  );
}

/** Whoever reads playlists beside a player may be given a film in one file, which is large. */
const isFilm = ({ headers }: Response) =>
  /^(video|audio)\/(?!.*mpegurl)/i.test(headers.get('Content-Type') ?? '');

const valuesOf = (lines: string[], tag: string) =>
  lines.filter((line) => line.startsWith(tag)).map((line) => line.slice(tag.length));

/** Reads a playlist beside the player, and a live one again as long as it grows. */
export class HlsParser {
  private reading?: AbortController;
  private timer?: ReturnType<typeof setTimeout>;

  constructor(private readonly onPlaylist: (playlist: HlsPlaylist) => void) {}

  start(url: string) {
    this.stop();
    this.reading = new AbortController();
    this.read(url, this.reading.signal);
  }

  stop() {
    this.reading?.abort();
    clearTimeout(this.timer);
  }

  private async read(url: string, signal: AbortSignal): Promise<void> {
    // One that cannot be read is asked for again too.
    const answer = await fetch(url, { signal }).catch(() => undefined);
    if (signal.aborted) return;
    if (answer && isFilm(answer)) return this.stop();
    const text = answer?.ok ? await answer.text().catch(() => '') : '';
    if (signal.aborted || (text && !text.startsWith('#EXTM3U'))) return;
    const lines = text.split(/\r?\n/);
    const variant = lines.findIndex((line) => line.startsWith('#EXT-X-STREAM-INF'));
    const media = variant < 0 ? undefined : lines.slice(variant).find((line) => /^[^#]/.test(line));
    if (media) return this.read(new URL(media, answer?.url).href, signal);
    if (text)
      this.onPlaylist({ dateRanges: valuesOf(lines, '#EXT-X-DATERANGE:').map(readAttributes) });
    if (lines.includes('#EXT-X-ENDLIST') || signal.aborted) return;
    const wait = Number(valuesOf(lines, '#EXT-X-TARGETDURATION:')[0]) || USUAL_WAIT;
    this.timer = setTimeout(() => this.read(url, signal), wait * 1000);
  }
}
