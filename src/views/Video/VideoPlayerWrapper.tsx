import { use, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Loader } from '../../components/Loader';
import { getTheme } from '../../foundation/theme/theme';
import { isContentLive } from '../../lib/store/content/predicates';
import type { SessionVideo } from '../../lib/store/video/model';
import { AnnotationsContext } from './annotations';
import type { VideoPlayerParams } from './playEntry';
import { VideoPlayer } from './player/VideoPlayer';
import { TeaserOverlay } from './TeaserOverlay';
import { useFavourite } from './useFavourite';
import type { Playback } from './usePlayback';
import type { PlayerSession } from './usePlayerSession';
import { EndOverlay, UpcomingOverlay } from './VideoOverlay';

interface Props {
  params: VideoPlayerParams;
  session: PlayerSession;
  playback: Playback;
}

/** A live event that is not on air and has nothing to show yet. */
const isAwaited = (video: SessionVideo) =>
  isContentLive(video) && !video.live && !video.hls && !video.dash;

/** Most videos are there before anything has to say that they are on their way. */
const PATIENCE = 400;

function Waiting() {
  const [isLong, setLong] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setLong(true), PATIENCE);
    return () => clearTimeout(timer);
  }, []);
  return (
    <View style={[styles.layer, { backgroundColor: getTheme().BACKGROUND_COLOR }]}>
      {isLong && <Loader />}
    </View>
  );
}

/** The video, and what stands in its place before it begins and after it has ended. */
export function VideoPlayerWrapper({ params, session, playback }: Props) {
  const { video, hasSession, followingVideos } = session;
  const { hasEnded, isWaiting, isNextShown } = playback;
  const { chapters } = use(AnnotationsContext);
  const setAsFavourite = useFavourite(video);

  if (video && hasEnded) return <EndOverlay video={video} onRestart={playback.restart} />;
  if (video && isAwaited(video)) return <UpcomingOverlay event={video} />;
  return (
    <>
      {video && hasSession && (
        <VideoPlayer
          {...params}
          {...playback}
          data={video}
          channel={session.channel}
          hasEPG={session.hasEPG}
          hasSubEvents={session.hasSubEvents}
          hasAnnotations={chapters.length > 0}
          userPreferences={session.userPreferences}
          relatedVideos={followingVideos}
          isCovered={isWaiting || isNextShown}
          setAsFavourite={setAsFavourite}
        />
      )}
      {isWaiting && <Waiting />}
      {isNextShown && (
        <View style={styles.layer}>
          <TeaserOverlay data={followingVideos[0] ?? null} onPress={playback.startNextVideo} />
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', inset: 0 },
});
