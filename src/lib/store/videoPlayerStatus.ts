import { creators } from './core/actions';
import { on, reducerOf } from './core/reducers';

interface VideoPlayerStatus {
  /**
   * Whether the player is in the background. Null until the first video starts. Never true in this
   * client, which removes the player while the client is in the background.
   */
  isInBackground: boolean | null;
}

const action = creators('VideoPlayerStatus');
export const VideoPlayerStatusActions = {
  setVideoPlayerStatus: action<VideoPlayerStatus>('SET'),
  clearVideoPlayerStatus: action('CLEAR'),
};

const initialState: VideoPlayerStatus = { isInBackground: null };

export const videoPlayerStatusReducer = reducerOf<VideoPlayerStatus>(
  initialState,
  on(VideoPlayerStatusActions.setVideoPlayerStatus, (_, status) => ({ ...status })),
  on(VideoPlayerStatusActions.clearVideoPlayerStatus, () => initialState),
);
