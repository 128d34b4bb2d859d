import { decodeHTMLEntities } from '../../../foundation/text';
import { type Fetch, readTrack, type VttCue } from '../../../foundation/webVtt';
import type { SessionAnnotation, StreamInfo } from './model';

/** Time, in milliseconds, after which a video starts without its chapters. */
const CHAPTERS_TIMEOUT_MS = 3000;

interface Tracks {
  chaptersUrl?: string;
  thumbnailsUrl?: string;
  /** Gives what stands in for the chapters. */
  errorHandler?: (error: unknown) => ChapterCue[] | undefined;
}

interface ChapterCue extends VttCue {
  thumbnailUrl?: string;
}

/** The chapters of a video, each with the picture that begins at the same second. */
export async function getAnnotations(
  { chaptersUrl, thumbnailsUrl, errorHandler }: Tracks,
  fetchFunction: Fetch,
): Promise<ChapterCue[] | undefined> {
  try {
    const [chapters, thumbnails] = await Promise.all([
      readTrack(chaptersUrl, fetchFunction),
      readTrack(thumbnailsUrl, fetchFunction),
    ]);
    return chapters.map((chapter) => ({
      ...chapter,
      thumbnailUrl: thumbnails.find(({ start }) => start === chapter.start)?.part[0],
    }));
  } catch (error) {
    if (!errorHandler) throw error;
    return errorHandler(error);
  }
}

/** The chapters of a stream; nothing when it has none or they cannot be had. */
export async function readChapters({
  annotations,
}: StreamInfo): Promise<SessionAnnotation[] | undefined> {
  if (!annotations) return undefined;
  const { titles: chaptersUrl, thumbnails: thumbnailsUrl } = annotations;
  const errorHandler = (error: unknown) => {
    console.warn('A video goes without chapters', error);
    return undefined;
  };
  const signal = AbortSignal.timeout(CHAPTERS_TIMEOUT_MS);
  // Use plain `fetch`: the files are on another host, which must not receive the service's headers.
  const fetchInTime: Fetch = (url, options) => fetch(url, { ...options, signal });
  const cues = await getAnnotations({ chaptersUrl, thumbnailsUrl, errorHandler }, fetchInTime);
  return cues?.map(({ start, part, thumbnailUrl }) => ({
    position: start / 1000,
    name: decodeHTMLEntities(part[0] ?? ''),
    thumbnail: thumbnailUrl,
  }));
}
