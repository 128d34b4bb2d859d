import { type Ref, useEffect, useImperativeHandle, useRef } from 'react';

/** What can be changed while it plays. */
export interface Player {
  controls: boolean;
}

interface Props {
  source: string;
  width: number;
  height: number;
  /** Shown until the video has begun. */
  poster?: string;
  paused?: boolean;
  /** Called when the video waits for more of itself, and when it goes on. */
  onBuffer?: (report: { isBuffering: boolean }) => void;
  /** Says how far it has come, in seconds. */
  onProgress?: (report: { currentTime: number }) => void;
  player?: Ref<Player>;
}

/**
 * A short video that plays again and again, without sound and out of reach of the remote. While it
 * loads, and where it cannot be played, what lies behind it is seen.
 */
export function LoopingVideo(props: Props) {
  const { source, width, height, poster, paused = false, onBuffer, onProgress, player } = props;
  const video = useRef<HTMLVideoElement>(null);
  useImperativeHandle(player, () => video.current as HTMLVideoElement, []);

  useEffect(() => {
    const element = video.current;
    if (paused) element?.pause();
    // Refused when the video goes away before it has begun.
    else element?.play().catch(() => {});
  }, [paused]);

  useEffect(() => {
    const element = video.current;
    return () => {
      // It would keep its decoder until the memory is cleared, and a set has few of them.
      element?.removeAttribute('src');
      element?.load();
    };
  }, []);

  return (
    <video
      ref={video}
      src={source}
      width={width}
      height={height}
      poster={poster}
      muted
      loop
      playsInline
      disablePictureInPicture
      disableRemotePlayback
      onWaiting={() => onBuffer?.({ isBuffering: true })}
      onPlaying={() => onBuffer?.({ isBuffering: false })}
      onTimeUpdate={({ currentTarget: { currentTime } }) => onProgress?.({ currentTime })}
      style={{ display: 'block', objectFit: 'cover' }}
    />
  );
}
