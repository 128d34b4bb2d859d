/**
 * The functions by which the controls observe and control a video. Positions are in seconds on the
 * timeline of the stream.
 */
export interface Playback {
  /**
   * Returns the playback state, which contains everything except the position. After each change, this
   * is a new object.
   */
  state(): PlaybackState;
  onStateChange(listener: () => void): () => void;

  position(): number;
  /** Returns the first and the last position to which the viewer can seek. */
  range(): { start: number; end: number };
  /**
   * Adds a listener that is called several times per second while the video plays, and after each seek.
   */
  onProgress(listener: () => void): () => void;
  /**
   * Returns when this position of a live stream, or of the recording that replaces the stream, was on
   * air, in milliseconds since 1970. Returns undefined for other videos.
   */
  dateOf(position: number): number | undefined;

  play(): void;
  pause(): void;
  /** Seeks to the position, or to the nearest one within `range()`. */
  seekTo(position: number): void;
  seekToLive(): void;
  chooseAudio(track: PlaybackTrack): void;
  /** Selects subtitles. Without a track, turns them off. */
  chooseSubtitles(track?: PlaybackTrack): void;
}

export interface PlaybackState {
  /** Whether the first frame is loaded, so that the video can be played and controlled. */
  isReady: boolean;
  isPaused: boolean;
  /**
   * Whether playback is waiting for data. False while the video is paused, and until the first frame is
   * loaded.
   */
  isWaiting: boolean;
  /** Whether to display the message that the video can't be loaded at the moment. */
  isInterrupted: boolean;
  isLive: boolean;
  /**
   * Whether the video has an end. False for a live stream, unless the viewer watches a past programme.
   */
  hasEnd: boolean;
  /** Whether this is a live stream and plays its latest part. */
  isAtLiveEdge: boolean;
  audioTracks: readonly PlaybackTrack[];
  subtitles: readonly PlaybackTrack[];
}

export interface PlaybackTrack {
  id: string;
  /** Language code as written in the stream, such as "en-US". */
  language: string;
  /** Name of the track to display. Empty if the language is unknown. */
  label: string;
  isChosen: boolean;
}
