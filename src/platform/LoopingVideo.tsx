import { type Ref, useEffect, useImperativeHandle, useRef } from 'react';

/**
 * The `<video>` element, reduced to the property that other components may change. They set `controls`
 * to false to hide the browser's controls.
 */
export interface Player {
  controls: boolean;
}

interface Props {
  source: string;
  width: number;
  height: number;
  /** URL of the image that is visible until the video begins. */
  poster?: string;
  paused?: boolean;
  /**
   * Called with true when the video has to wait for data, and with false whenever it starts or
   * continues.
   */
  onBuffer?: (report: { isBuffering: boolean }) => void;
  /** Called regularly with the current position of the video, in seconds. */
  onProgress?: (report: { currentTime: number }) => void;
  player?: Ref<Player>;
}

/**
 * A short video that repeats without sound and can't be focused. Content behind the video stays visible
 * while the video loads, and if it can't be played.
 */
export function LoopingVideo(props: Props) {
  const { source, width, height, poster, paused = false, onBuffer, onProgress, player } = props;
  const video = useRef<HTMLVideoElement>(null);
  useImperativeHandle(player, () => video.current as HTMLVideoElement, []);

  useEffect(() => {
    const element = video.current;
    if (paused) element?.pause();
    // Ignore the rejection: the video may be removed before it starts.
    else element?.play().catch(() => {});
  }, [paused]);

  useEffect(() => {
    const element = video.current;
    return () => {
      // Remove the source to release the video decoder immediately. Devices have only few decoders, and
      // the element would otherwise keep one until it is garbage-collected.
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
