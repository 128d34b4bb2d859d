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
  /** Duration of the film in seconds, without advertisement breaks. */
  duration: number;
  seek?: (second: number) => void;
}

/** The chapters of a film, each displayed above its start on the seek bar. */
export const VodAnnotations = memo(({ annotations, duration, seek }: Props) => {
  const [isPointed, setIsPointed] = useState(false);
  // Ignore a resting pointer once the viewer uses the remote.
  useEffect(() => onRemoteEvent(() => setIsPointed(false)), []);
  return (
    <div className="tk-vod-annotations-container">
      {/* biome-ignore lint/a11y/noStaticElementInteractions: only the buttons inside can be pressed */}
      <div
        ref={enterAboveKnob}
        className={css('tk-vod-annotations', isPointed && 'tk-vod-annotations--pointed')}
        data-focus-trap="left right"
        // Use `onPointerMove`, not `onPointerEnter`: the chapters may appear under a pointer that
        // doesn't move.
        onPointerMove={({ target, currentTarget }) => setIsPointed(target !== currentTarget)}
        onPointerLeave={() => setIsPointed(false)}
        // Prevent a click from moving the focus: the chapter would stay open after the pointer has left
        // it.
        onMouseDown={(event) => event.preventDefault()}
      >
        {annotations
          .filter(({ start }) => start < duration)
          .map(({ start, label, thumbnailUrl }, index) => (
            <Pressable
              // biome-ignore lint/suspicious/noArrayIndexKey: two chapters may begin in the same second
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
