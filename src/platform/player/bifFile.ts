/** The first bytes of each BIF file: "\x89BIF". */
const SIGNATURE = 0x89424946;
const HEADER_SIZE = 64;
const ENTRY_SIZE = 8;
/** Size of the first request, in bytes. This is enough for the whole index of most films. */
const INITIAL_READ_SIZE = 8192;

export interface Thumbnail {
  /** Position in the video, in seconds, up to which the thumbnail applies. */
  end: number;
  /** Start of the image in the file, in bytes. */
  from: number;
  to: number;
}

function readCount(start: DataView): number {
  if (start.getUint32(0) !== SIGNATURE)
    throw new Error('The file with the thumbnails is not in BIF format');
  return start.getUint32(12, true);
}

/** Reads the index at the start of a BIF file. Throws an error if the file has another format. */
export function parseBifIndex(index: DataView): Thumbnail[] {
  const secondsPerUnit = (index.getUint32(16, true) || 1000) / 1000;
  const readNumber = (offset: number) => index.getUint32(HEADER_SIZE + offset, true);
  return Array.from({ length: readCount(index) }, (_, entryIndex) => {
    const offset = entryIndex * ENTRY_SIZE;
    // Read the end of the thumbnail from the next entry of the index. The last thumbnail is followed by
    // an additional entry.
    const nextOffset = offset + ENTRY_SIZE;
    return {
      end: readNumber(nextOffset) * secondsPerUnit,
      from: readNumber(offset + 4),
      to: readNumber(nextOffset + 4),
    };
  });
}

/**
 * Opens a BIF file, which contains the thumbnails of a video. Only the required parts of the file are
 * requested.
 */
export function openBifFile(url: string, signal: AbortSignal) {
  /** The whole file, if the server has ignored a request for a part of it. */
  let wholeFile: Blob | undefined;

  async function readBytes(from: number, to: number) {
    if (wholeFile) return wholeFile.slice(from, to);
    const response = await fetch(url, {
      headers: { Range: `bytes=${from}-${to - 1}` },
      // Bypass the browser's cache, in which requests for parts of the same file wait for each other.
      cache: 'no-store',
      // Let requests for the video itself go first.
      priority: 'low',
      signal,
    });
    if (!response.ok) throw new Error(`The thumbnails cannot be loaded: status ${response.status}`);
    const body = await response.blob();
    if (response.status === 206) return body;
    wholeFile = body;
    return wholeFile.slice(from, to);
  }

  const readStart = async (size: number) =>
    new DataView(await (await readBytes(0, size)).arrayBuffer());

  return {
    async readIndex() {
      const start = await readStart(INITIAL_READ_SIZE);
      const size = HEADER_SIZE + (readCount(start) + 1) * ENTRY_SIZE;
      return parseBifIndex(size > start.byteLength ? await readStart(size) : start);
    },
    readImage: ({ from, to }: Thumbnail) => readBytes(from, to),
  };
}
