import { decodeHTMLEntities } from '../../../foundation/text';
import { type Fetch, readTrack, type VttCue } from '../../../foundation/webVtt';
import type { SessionAnnotation, StreamInfo } from './model';

/** Time after which a video starts without its chapters if they haven't loaded, in milliseconds. */
const CHAPTERS_TIMEOUT_MS = 3000;

interface Tracks {
  chaptersUrl?: string;
  thumbnailsUrl?: string;
  /** Called if the chapters can't be loaded. Returns the chapters that are used instead. */
  errorHandler?: (error: unknown) => ChapterCue[] | undefined;
}

interface ChapterCue extends VttCue {
  thumbnailUrl?: string;
}

/** Loads the chapters of a video. Each chapter gets the thumbnail that begins at the same time. */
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

/**
 * Loads the chapters of a stream. Returns undefined if the stream has none or if they can't be loaded.
 */
export async function readChapters({
  annotations,
}: StreamInfo): Promise<SessionAnnotation[] | undefined> {
  if (!annotations) return undefined;
  const { titles: chaptersUrl, thumbnails: thumbnailsUrl } = annotations;
  const errorHandler = (error: unknown) => {
    console.warn('The chapters of the video could not be loaded', error);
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
