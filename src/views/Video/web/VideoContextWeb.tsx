import { createContext, type ReactNode, useContext } from 'react';
import { noop } from '../../../foundation/values';
import type { SessionVideo } from '../../../lib/store/video/model';
import { AnnotationsContextProvider } from '../annotations';

interface WebVideo {
  /** Position to which the viewer wants to seek, in seconds. */
  targetTime: number | null;
  intendsToSeek: boolean;
  video: SessionVideo | null;
  showOverlay: boolean;
  searchSpeed: number;
  searchGoingForward: boolean;
  /** URLs of the WebVTT files that contain the thumbnails and the titles of the chapters. */
  tracks: { thumbnails: string; titles: string };
  isPlaylist: boolean;
  followingVods: object[];
  skipMarkers: object[];
  loadNextVideo(): void;
  getFollowingVods(): void;
  loadPreviousVideo(): void;
  setTimelineSelection(): void;
  togglePlayPause(): void;
}

/**
 * The state and the functions that the previous web player shared with overlays outside of the player.
 * The current player doesn't provide them.
 */
export const VideoContextWeb = createContext<WebVideo>({
  targetTime: null,
  intendsToSeek: false,
  video: null,
  showOverlay: false,
  searchSpeed: 0,
  searchGoingForward: true,
  tracks: { thumbnails: '', titles: '' },
  isPlaylist: false,
  followingVods: [],
  skipMarkers: [],
  loadNextVideo: noop,
  getFollowingVods: noop,
  loadPreviousVideo: noop,
  setTimelineSelection: noop,
  togglePlayPause: noop,
});

export const useVideoContext = () => useContext(VideoContextWeb);

interface Props {
  value: WebVideo;
  children: ReactNode;
}

export const VideoContextWebProvider = ({ value, children }: Props) => (
  <VideoContextWeb value={value}>
    <AnnotationsContextProvider
      data={value.video ? { ...value.video, annotations: value.tracks } : undefined}
    >
      {children}
    </AnnotationsContextProvider>
  </VideoContextWeb>
);
