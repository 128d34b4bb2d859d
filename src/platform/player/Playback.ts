/** What plays, as the controls see it. All times are in seconds of the video's own clock. */
export interface Playback {
  /** Everything but the position; a new record at each change. */
  state(): PlaybackState;
  onStateChange(listener: () => void): () => void;

  position(): number;
  /** Where the viewer may go. */
  range(): { start: number; end: number };
  /** Told some times a second while it plays, and after each jump. */
  onProgress(listener: () => void): () => void;
  /** When a moment of a live stream was on air, in epoch milliseconds. */
  dateOf(position: number): number | undefined;

  play(): void;
  pause(): void;
  /** Stays within the range. */
  seekTo(position: number): void;
  seekToLive(): void;
  chooseAudio(track: PlaybackTrack): void;
  /** Without a track, no subtitles. */
  chooseSubtitles(track?: PlaybackTrack): void;
}

export interface PlaybackState {
  /** The media is there and can be played. */
  isReady: boolean;
  isPaused: boolean;
  /** It would play, but has to wait for more of the video. */
  isWaiting: boolean;
  /** Whether the viewer has to be told why there is no picture. */
  isInterrupted: boolean;
  isLive: boolean;
  /** The viewer leaves it at its end; a live stream goes on, but not a programme of the past. */
  hasEnd: boolean;
  /** A live stream that plays what is on air right now. */
  isAtLiveEdge: boolean;
  audioTracks: readonly PlaybackTrack[];
  subtitles: readonly PlaybackTrack[];
}

export interface PlaybackTrack {
  id: string;
  /** As the stream writes it, such as "en-US". */
  language: string;
  /** How the viewer knows it; empty where nobody knows the language. */
  label: string;
  isChosen: boolean;
}
