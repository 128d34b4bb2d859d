import './Preview.css';
import { type RefObject, useEffect, useRef } from 'react';
import { createFrameScheduler } from '../../frameTasks';
import type { Playback } from '../Playback';
import { createThumbnailLoader } from '../thumbnails';
import type { Jumps } from './jumps';

/**
 * Time for which the thumbnail stays visible after the last jump in the video, in milliseconds. It
 * stays longer while the video is still loading the new position.
 */
const HIDE_DELAY_MS = 700;
/**
 * The thumbnails to load after each jump: that of the new position (0), and those of the next three
 * jumps, which follow soon if a key is held.
 */
const PRELOADED_JUMPS = [0, 1, 2, 3];

interface Props {
  url: string;
  playback: Playback;
  jumps: Jumps;
  /** The element into which the seek bar writes the position. */
  time: RefObject<HTMLSpanElement | null>;
}

/** The thumbnail above the seek bar, which is displayed while the viewer seeks. */
export function Preview({ url, playback, jumps, time }: Props) {
  const container = useRef<HTMLDivElement>(null);
  const image = useRef<HTMLImageElement>(null);

  // Update the elements directly: a React render for each jump would delay the response to key presses.
  useEffect(() => {
    const controls = container.current?.closest<HTMLElement>('.player-main');
    const thumbnails = createThumbnailLoader(url, (imageUrl) => {
      if (!controls || !image.current) return;
      controls.dataset.previewed = String(imageUrl !== undefined);
      if (imageUrl && image.current.src !== imageUrl) image.current.src = imageUrl;
    });
    const runAfterFrame = createFrameScheduler();
    let timer: ReturnType<typeof setTimeout> | undefined;
    const scheduleHiding = () => {
      timer = setTimeout(
        () => (playback.state().isWaiting ? scheduleHiding() : thumbnails.hide()),
        HIDE_DELAY_MS,
      );
    };
    const unsubscribe = jumps.onJump((step) => {
      const position = jumps.position();
      runAfterFrame(() => thumbnails.seek(PRELOADED_JUMPS.map((count) => position + count * step)));
      clearTimeout(timer);
      scheduleHiding();
    });
    return () => {
      unsubscribe();
      clearTimeout(timer);
      thumbnails.close();
      delete controls?.dataset.previewed;
    };
  }, [url, playback, jumps]);

  return (
    <div ref={container} className="player-preview" aria-hidden="true">
      <img ref={image} alt="" />
      <span ref={time} />
    </div>
  );
}
