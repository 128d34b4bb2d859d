import { type ComponentType, memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { DelayedLoader } from '../../../components/DelayedLoader';
import { FocusableElement } from '../../../focus/FocusableElement';
import { FocusContainer } from '../../../focus/FocusContainer';
import { getTheme } from '../../../foundation/theme/theme';
import type { SessionVideo } from '../../../lib/store/video/model';
import { FadeView } from '../../../platform/FadeView';
import { ComposedVideoPage } from '../../ComposedPage/ComposedVideoPage';
import { isRestricted } from '../access';
import { getEPGProgramme } from '../liveRules';
import { needsRecording } from '../useRecording';
import { Backdrop } from './Backdrop';
import { EventPage } from './EventPage';
import { LiveStartPrompt } from './LiveStartPrompt';
import { type PageName, pageOf } from './pageRules';
import { TitlePage } from './TitlePage';
import { UnavailablePage } from './UnavailablePage';

export interface VideoOverlayProps {
  /** Undefined until the video's data has been loaded. */
  data: SessionVideo | undefined;
  /** Whether a video on demand has played to its end. */
  videoEnded: boolean;
  /** Whether the video was started, but its first frame isn't visible yet. */
  videoIsLoading: boolean;
  /**
   * Whether the video is an event that has just gone on air. It starts by itself as soon as it has streams,
   * unless it is locked.
   */
  isBeginning?: boolean;
  /** Whether an event that is over has a recording. Undefined until the service has responded. */
  hasRecording?: boolean;
  /**
   * Starts a video at its beginning, and a channel live. If the video is locked, opens the plans or the
   * sign-in instead.
   */
  loadVideo(): void;
  /** Starts a video at the saved position, and a channel at the beginning of the current programme. */
  loadAndSeekVideo(): void;
  setAsFavourite(): void;
}

export interface PageProps extends Omit<VideoOverlayProps, 'data'> {
  data: SessionVideo;
}

/** The page of a title, with the contents that the service describes. */
const DescribedPage = ({ data, loadVideo, loadAndSeekVideo }: PageProps) =>
  data.id !== undefined && (
    <View style={[styles.layer, { backgroundColor: getTheme().BACKGROUND_COLOR }]}>
      <ComposedVideoPage
        id={data.id}
        videoType={data.type}
        handleVideoRestart={loadVideo}
        handleVideoResume={loadAndSeekVideo}
      />
    </View>
  );

const pages: Record<PageName, ComponentType<PageProps>> = {
  unavailable: UnavailablePage,
  event: EventPage,
  liveStart: LiveStartPrompt,
  described: DescribedPage,
  title: TitlePage,
};

/**
 * The page that fits the state of the video, such as the countdown to an event. The page doesn't change
 * while it fades out.
 */
const Page = memo(
  function Page(props: PageProps) {
    const { data, hasRecording, isBeginning } = props;
    // Keep the page on which the viewer has waited for an event until the video appears.
    const isAwaited = isBeginning && !isRestricted(data);
    const PageComponent = pages[isAwaited ? 'event' : pageOf(data, hasRecording)];
    return <PageComponent {...props} />;
  },
  (_, { videoIsLoading }) => videoIsLoading,
);

function getImageUrl(video: SessionVideo) {
  const programme = pageOf(video) === 'liveStart' ? getEPGProgramme(video) : null;
  return programme?.thumbnailUrl || video.thumbnailUrl;
}

/** The page that is displayed instead of a video, before its start or after its end. */
export function VideoOverlay({ data, ...props }: VideoOverlayProps) {
  const { videoIsLoading } = props;
  const [isSettled, setSettled] = useState(false);
  // Whether the service describes the page of this video. Such a page has its own image, so it is
  // displayed before the background image is loaded.
  const isDescribed = data !== undefined && pageOf(data) === 'described';
  const isUndetermined = data && needsRecording(data) && props.hasRecording === undefined;
  const isReady = data && !isUndetermined && (isSettled || isDescribed);
  // Fade out the page while the video loads. Don't fade out a page that the service describes: its
  // image would change to the background image, which is a different one.
  const isFading = videoIsLoading && !isDescribed;
  return (
    <View style={[styles.layer, { backgroundColor: getTheme().BACKGROUND_COLOR }]}>
      <FocusableElement isSpare />
      {data && <Backdrop imageUrl={getImageUrl(data)} onSettled={() => setSettled(true)} />}
      {isReady && (
        <View {...{ inert: videoIsLoading }} style={styles.layer}>
          <FadeView opacity={isFading ? 0 : 1} style={styles.layer}>
            {/* Give the focus to the page, except while the video is loading. If the video can't be
                loaded, the page gets the focus again. */}
            <FocusContainer shouldStealFocus={!videoIsLoading}>
              <Page {...props} data={data} />
            </FocusContainer>
          </FadeView>
        </View>
      )}
      {(videoIsLoading || !isReady) && <DelayedLoader />}
    </View>
  );
}

const styles = StyleSheet.create({ layer: { position: 'absolute', inset: 0 } });
