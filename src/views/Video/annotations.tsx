import {
  createContext,
  type ReactNode,
  useContext,
  useEffect,
  useEffectEvent,
  useState,
} from 'react';
import { readTrack, type VttCue } from '../../foundation/webVtt';
import type { SessionVideo, StreamInfo } from '../../lib/store/video/model';

/** A chapter of a video: a WebVTT cue whose text is the chapter's title. */
export interface Chapter extends VttCue {
  /** Empty if the chapter has no thumbnail. */
  thumbnailUrl: string;
}

interface Chapters {
  chapters: Chapter[];
}

/**
 * Loads the chapters of a video from two WebVTT files: one with the titles, and one with the URLs of
 * the thumbnails in the same order. Rejects if there are fewer thumbnails than titles.
 */
export async function fetchChapters({
  titles,
  thumbnails,
}: NonNullable<StreamInfo['annotations']>): Promise<Chapter[]> {
  const [cues, thumbnailCues] = await Promise.all([
    readTrack(titles, fetch),
    readTrack(thumbnails, fetch),
  ]);
  if (thumbnailCues.length < cues.length)
    throw new Error('There are fewer thumbnails than chapters');
  return cues.map((cue, index) => ({ ...cue, thumbnailUrl: thumbnailCues[index]?.part[0] ?? '' }));
}

export const getChapterTimeSeconds = (milliseconds: number) => milliseconds / 1000;

const noChapters: Chapters = { chapters: [] };

export const AnnotationsContext = createContext(noChapters);
export const useAnnotationsContext = () => useContext(AnnotationsContext);

interface Props {
  data: SessionVideo | undefined;
  children: ReactNode;
}

/** Provides the chapters of the current video to the views of the player. */
export function AnnotationsContextProvider({ data, children }: Props) {
  const [state, setState] = useState(noChapters);
  /** The `data` for which loading the chapters has failed. Loading is retried when `data` changes. */
  const [failedData, setFailedData] = useState<SessionVideo>();
  if (failedData && failedData !== data) setFailedData(undefined);
  const hasFailed = failedData !== undefined;
  const noteFailure = useEffectEvent(() => setFailedData(data));
  // Read the URLs here, so that the effect depends on them instead of `data`: the store creates a new
  // object whenever anything about the video changes.
  const { titles, thumbnails } = data?.annotations ?? {};
  useEffect(() => {
    if (!titles || !thumbnails || hasFailed) return;
    let isCurrent = true;
    fetchChapters({ titles, thumbnails }).then(
      (chapters) => isCurrent && setState({ chapters }),
      (error) => {
        console.warn('Could not load the chapters of the video', error);
        if (isCurrent) noteFailure();
      },
    );
    return () => {
      isCurrent = false;
      setState(noChapters);
    };
  }, [titles, thumbnails, hasFailed]);
  return <AnnotationsContext value={state}>{children}</AnnotationsContext>;
}
