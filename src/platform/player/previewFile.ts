/** The first bytes of each such file: "\x89BIF". */
const MARK = 0x89424946;
const HEADER = 64;
const ENTRY = 8;
/** Has the whole index of most films. */
const FIRST_READ = 8192;

export interface Preview {
  /** The first second that it no longer stands for. */
  end: number;
  /** Where the picture is in the file. */
  from: number;
  to: number;
}

function countIn(start: DataView): number {
  if (start.getUint32(0) !== MARK) throw new Error('It is no file of pictures');
  return start.getUint32(12, true);
}

/** Which pictures the start of such a file tells of. */
export function previewsIn(index: DataView): Preview[] {
  const unit = (index.getUint32(16, true) || 1000) / 1000;
  const numberAt = (place: number) => index.getUint32(HEADER + place, true);
  return Array.from({ length: countIn(index) }, (_, number) => {
    const entry = number * ENTRY;
    // Each one ends where the next one begins; after the last one follows an entry without a picture.
    const next = entry + ENTRY;
    return { end: numberAt(next) * unit, from: numberAt(entry + 4), to: numberAt(next + 4) };
  });
}

/** The small pictures of a video in one file (the BIF format), of which only parts are read. */
export function previewFile(address: string, signal: AbortSignal) {
  /** Some services know no parts. */
  let whole: Blob | undefined;

  async function read(from: number, to: number) {
    if (whole) return whole.slice(from, to);
    const response = await fetch(address, {
      headers: { Range: `bytes=${from}-${to - 1}` },
      // In the cache, the parts of a file would wait for each other.
      cache: 'no-store',
      // The video goes first.
      priority: 'low',
      signal,
    });
    if (!response.ok) throw new Error(`The service answered ${response.status}`);
    const body = await response.blob();
    if (response.status === 206) return body;
    whole = body;
    return whole.slice(from, to);
  }

  const readStart = async (size: number) => new DataView(await (await read(0, size)).arrayBuffer());

  return {
    async readIndex() {
      const start = await readStart(FIRST_READ);
      const size = HEADER + (countIn(start) + 1) * ENTRY;
      return previewsIn(size > start.byteLength ? await readStart(size) : start);
    },
    readPicture: ({ from, to }: Preview) => read(from, to),
  };
}
