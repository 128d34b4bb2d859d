import { createContext, type ReactNode, useContext, useEffect, useState } from 'react';
import { readTrack, type VttCue } from '../../foundation/webVtt';
import type { SessionVideo, StreamInfo } from '../../lib/store/video/model';

/** The first line of its text is the title. */
export interface Chapter extends VttCue {
  /** Empty when it has no picture. */
  thumbnailUrl: string;
}

interface Chapters {
  chapters: Chapter[];
}

/** The chapters of a video, each with the picture at the same place of the other file. */
export async function fetchChapters({
  titles,
  thumbnails,
}: NonNullable<StreamInfo['annotations']>): Promise<Chapter[]> {
  const [cues, pictures] = await Promise.all([
    readTrack(titles, fetch),
    readTrack(thumbnails, fetch),
  ]);
  if (pictures.length < cues.length) throw new Error('Some chapters have no picture');
  return cues.map((cue, index) => ({ ...cue, thumbnailUrl: pictures[index]?.part[0] ?? '' }));
}

export const getChapterTimeSeconds = (milliseconds: number) => milliseconds / 1000;

const none: Chapters = { chapters: [] };

export const AnnotationsContext = createContext(none);
export const useAnnotationsContext = () => useContext(AnnotationsContext);

interface Props {
  data: SessionVideo | undefined;
  children: ReactNode;
}

/** Holds the chapters of the video that plays. */
export function AnnotationsContextProvider({ data, children }: Props) {
  const [found, setFound] = useState(none);
  // Every change of the store makes a new record; only other addresses mean other chapters.
  const { titles, thumbnails } = data?.annotations ?? {};
  useEffect(() => {
    if (!titles || !thumbnails) return;
    let isWanted = true;
    fetchChapters({ titles, thumbnails }).then(
      (chapters) => isWanted && setFound({ chapters }),
      (error) => console.warn('The player shows no chapters', error),
    );
    return () => {
      isWanted = false;
      setFound(none);
    };
  }, [titles, thumbnails]);
  return <AnnotationsContext value={found}>{children}</AnnotationsContext>;
}
