import './Preview.css';
import { type RefObject, useEffect, useRef } from 'react';
import { createFrameScheduler } from '../../frameTasks';
import type { Playback } from '../Playback';
import { previewsAt } from '../previews';
import type { Jumps } from './jumps';

/** How long the picture stays after the last jump, in milliseconds: then the video shows the place. */
const STAY = 700;
/** The jumps of a held key are alike, so the next places are known. */
const AHEAD = [0, 1, 2, 3];

interface Props {
  address: string;
  playback: Playback;
  jumps: Jumps;
  /** The bar writes the time there. */
  time: RefObject<HTMLSpanElement | null>;
}

/** Shows the place that the viewer looks for, above the bar. */
export function Preview({ address, playback, jumps, time }: Props) {
  const frame = useRef<HTMLDivElement>(null);
  const image = useRef<HTMLImageElement>(null);

  // Past React, as the bar itself: it must not hold up a key.
  useEffect(() => {
    const around = frame.current?.closest<HTMLElement>('.player-main');
    const previews = previewsAt(address, (picture) => {
      if (!around || !image.current) return;
      around.dataset.previewed = String(picture !== undefined);
      if (picture && image.current.src !== picture) image.current.src = picture;
    });
    const whenDrawn = createFrameScheduler();
    let timer: ReturnType<typeof setTimeout> | undefined;
    const wait = () => {
      timer = setTimeout(() => (playback.state().isWaiting ? wait() : previews.rest()), STAY);
    };
    const leave = jumps.onJump((step) => {
      const position = jumps.position();
      whenDrawn(() => previews.seek(AHEAD.map((count) => position + count * step)));
      clearTimeout(timer);
      wait();
    });
    return () => {
      leave();
      clearTimeout(timer);
      previews.close();
      delete around?.dataset.previewed;
    };
  }, [address, playback, jumps]);

  return (
    <div ref={frame} className="player-preview" aria-hidden="true">
      <img ref={image} alt="" />
      <span ref={time} />
    </div>
  );
}
