import './SeekBar.css';
import { type RefObject, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import type { Playback } from '../Playback';
import type { Jumps } from './jumps';
import { Preview } from './Preview';
import { formatDuration, formatTimeOfDay } from './times';

interface Props {
  bar: RefObject<HTMLDivElement | null>;
  playback: Playback;
  jumps: Jumps;
  label?: string;
  /** Pattern for times of day, such as "h:mm a". */
  dateFormat?: string;
  /** URL of the BIF file with the thumbnails of the video. */
  thumbnailsUrl?: string;
}

function setText(element: HTMLElement | null, text: string) {
  if (element && element.textContent !== text) element.textContent = text;
}

/**
 * The seek bar, between the current position and the remaining time. A live stream displays times of
 * day instead.
 */
export function SeekBar({ bar, playback, jumps, label, dateFormat, thumbnailsUrl }: Props) {
  const positionText = useRef<HTMLSpanElement>(null);
  const remainingText = useRef<HTMLSpanElement>(null);
  const previewText = useRef<HTMLSpanElement>(null);

  // Update the elements directly: a React render several times per second would delay the response to
  // key presses.
  const update = useEffectEvent(() => {
    const { isLive, isAtLiveEdge } = playback.state();
    const { start, end } = playback.range();
    const position = jumps.position();
    const progress = isAtLiveEdge ? 1 : (position - start) / (end - start || 1);
    const formatTimeAt = (second: number) => formatTimeOfDay(playback.dateOf(second), dateFormat);
    const time = isLive ? formatTimeAt(position) : formatDuration(position);
    setText(positionText.current, time);
    setText(previewText.current, time);
    setText(
      remainingText.current,
      isLive ? formatTimeAt(end) : `-${formatDuration(end - position)}`,
    );
    if (!bar.current) return;
    bar.current.style.setProperty('--share', String(Math.min(Math.max(progress, 0), 1)));
    bar.current.ariaValueNow = String(Math.round(position));
    bar.current.ariaValueText = time;
  });
  useLayoutEffect(() => update());
  useEffect(() => jumps.onMove(() => update()), [jumps]);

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
      <span ref={positionText} />
      <div>
        {thumbnailsUrl && (
          <Preview
            key={thumbnailsUrl}
            url={thumbnailsUrl}
            playback={playback}
            jumps={jumps}
            time={previewText}
          />
        )}
      </div>
      <span ref={remainingText} />
    </div>
  );
}
