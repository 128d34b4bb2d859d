import './SeekBar.css';
import { type RefObject, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import type { Playback } from '../Playback';
import type { Jumps } from './jumps';
import { Preview } from './Preview';
import { lengthOf, timeOfDay } from './times';

interface Props {
  bar: RefObject<HTMLDivElement | null>;
  playback: Playback;
  jumps: Jumps;
  label?: string;
  /** How times of the day are written. */
  dateFormat?: string;
  /** Where small pictures of the video are. */
  previews?: string;
}

function write(element: HTMLElement | null, text: string) {
  if (element && element.textContent !== text) element.textContent = text;
}

/** How far the video has come. */
export function SeekBar({ bar, playback, jumps, label, dateFormat, previews }: Props) {
  const passed = useRef<HTMLSpanElement>(null);
  const rest = useRef<HTMLSpanElement>(null);
  const previewed = useRef<HTMLSpanElement>(null);

  // Past React: it happens some times a second, and must not hold up a key.
  const draw = useEffectEvent(() => {
    const { isLive, isAtLiveEdge } = playback.state();
    const { start, end } = playback.range();
    const position = jumps.position();
    const share = isAtLiveEdge ? 1 : (position - start) / (end - start || 1);
    const timeAt = (place: number) => timeOfDay(playback.dateOf(place), dateFormat);
    const time = isLive ? timeAt(position) : lengthOf(position);
    write(passed.current, time);
    write(previewed.current, time);
    write(rest.current, isLive ? timeAt(end) : `-${lengthOf(end - position)}`);
    if (!bar.current) return;
    bar.current.style.setProperty('--share', String(Math.min(Math.max(share, 0), 1)));
    bar.current.ariaValueNow = String(Math.round(position));
    bar.current.ariaValueText = time;
  });
  useLayoutEffect(() => draw());
  useEffect(() => jumps.onMove(() => draw()), [jumps]);

  return (
    <div
      ref={bar}
      className="player-seek-bar"
      data-focus-key="PLAYER_TIMELINE"
      tabIndex={0}
      role="slider"
      aria-label={label}
      aria-valuenow={0}
    >
      <span ref={passed} />
      <div>
        {previews && (
          <Preview
            key={previews}
            address={previews}
            playback={playback}
            jumps={jumps}
            time={previewed}
          />
        )}
      </div>
      <span ref={rest} />
    </div>
  );
}
