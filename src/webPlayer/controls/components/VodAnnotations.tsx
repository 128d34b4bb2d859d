import { memo, useCallback, useEffect, useState } from 'react';
import { onRemoteEvent } from '../../../platform/remote';
import type { VodAnnotation } from '../../engine/core/plugins/VelmoraVodAnnotationsPlugin';
import { usePlayerContext } from '../context/PlayerContext';
import { usePlayerTimeContext } from '../context/PlayerTimeContext';
import { enterAboveKnob } from '../core/enterAboveKnob';
import { css } from '../helpers/css';
import { formatTime } from '../helpers/formatTime';
import { Pressable } from './Pressable';

interface Props {
  annotations: VodAnnotation[];
  /** In seconds, without the breaks, as all times here. */
  duration: number;
  seek?: (second: number) => void;
}

/** The chapters of a film, each above the place where it begins. */
export const VodAnnotations = memo(({ annotations, duration, seek }: Props) => {
  const [isPointed, setIsPointed] = useState(false);
  // Whoever goes on with the keys has left the pointer where it was.
  useEffect(() => onRemoteEvent(() => setIsPointed(false)), []);
  return (
    <div className="tk-vod-annotations-container">
      {/* biome-ignore lint/a11y/noStaticElementInteractions: nobody presses it, but what is in it */}
      <div
        ref={enterAboveKnob}
        className={css('tk-vod-annotations', isPointed && 'tk-vod-annotations--pointed')}
        data-focus-trap="left right"
        // A pointer that rests comes over whatever is drawn anew beneath it, but does not move.
        onPointerMove={({ target, currentTarget }) => setIsPointed(target !== currentTarget)}
        onPointerLeave={() => setIsPointed(false)}
        // With the focus, a chapter would stay open when the pointer has left.
        onMouseDown={(event) => event.preventDefault()}
      >
        {annotations
          .filter(({ start }) => start < duration)
          .map(({ start, label, thumbnailUrl }, index) => (
            <Pressable
              // biome-ignore lint/suspicious/noArrayIndexKey: two may begin in one second
              key={index}
              className="tk-vod-annotations__annotation"
              style={{ '--share': start / duration } as object}
              onClick={() => seek?.(start)}
            >
              <div
                className="tk-vod-annotations__thumbnail"
                style={{ backgroundImage: thumbnailUrl && `url(${JSON.stringify(thumbnailUrl)})` }}
              >
                <div className="tk-vod-annotations__thumbnail-gradient" />
                <span>{label}</span>
              </div>
              <div className="tk-vod-annotations__time-wrapper">
                <div className="tk-vod-annotations__time">{formatTime(start)}</div>
              </div>
              <div className="tk-vod-annotations__marker" />
            </Pressable>
          ))}
      </div>
    </div>
  );
});

export function ConnectedVodAnnotations(props: Partial<Props>) {
  const { controls, state } = usePlayerContext();
  const { contentDuration } = usePlayerTimeContext();
  const seek = useCallback(
    (second: number) => controls.seekTo(controls.getStreamTimeFromContentTime(second)),
    [controls],
  );
  if (state.vodAnnotations.length === 0 || !contentDuration) return null;
  return (
    <VodAnnotations
      annotations={state.vodAnnotations}
      duration={contentDuration}
      seek={seek}
      {...props}
    />
  );
}
