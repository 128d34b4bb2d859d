import { useState } from 'react';
import { ScreenContainer } from '../../focus/ScreenContainer';
import { $realm } from '../../foundation/realm/service';
import { APP_STATES } from '../../lib/store/appLocus';
import { useStore } from '../../lib/store/useStore';
import { ERROR_DESCRIPTION_LABELS } from '../../localisation/labelKeys';
import { STACK_NAMES } from '../../navigation/routes';
import { pubnubConfig } from '../../realtime/pubnubConfig';
import { ChannelType, useSocketManager } from '../../realtime/useSocketManager';
import type { VideoPlayerParams } from './playEntry';
import { VideoContextsWrapper } from './playerContexts';
import { usePlayback } from './usePlayback';
import { usePlayerSession } from './usePlayerSession';
import { VideoError } from './VideoError';
import { VideoPlayerWrapper } from './VideoPlayerWrapper';

/**
 * The player's screen. It is mounted again for each request to play a video, so that no state of the
 * previous video remains.
 */
export function VideoPlayerContainer(params: VideoPlayerParams) {
  useSocketManager($realm.data.settings.hasLive ? [ChannelType.EPG] : [], pubnubConfig);
  return <VideoPlayerScreen key={params.sessionId} {...params} />;
}

function VideoPlayerScreen(params: VideoPlayerParams) {
  const session = usePlayerSession(params);
  const playback = usePlayback(params, session);
  // Load the chapters after the first frame of the video, so that they don't delay it.
  const [hasBegun, setBegun] = useState(false);
  if (!hasBegun && !playback.isWaiting) setBegun(true);
  // Unmount the player in the background: a device has few video decoders, and another application may
  // need one.
  const isInBackground = useStore(({ appLocus }) => appLocus.status === APP_STATES.BACKGROUND);
  if (isInBackground) return null;
  return (
    <ScreenContainer screenName={STACK_NAMES.VideoPlayer}>
      {playback.hasFailed ? (
        <VideoError
          message={ERROR_DESCRIPTION_LABELS.CONTENT_NOT_AVAILABLE}
          onRetry={playback.tryAgain}
        />
      ) : (
        <VideoContextsWrapper data={hasBegun ? session.video : undefined}>
          <VideoPlayerWrapper params={params} session={session} playback={playback} />
        </VideoContextsWrapper>
      )}
    </ScreenContainer>
  );
}
