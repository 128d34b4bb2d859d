import { type ComponentType, memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { FocusableElement } from '../../../focus/FocusableElement';
import { FocusContainer } from '../../../focus/FocusContainer';
import { getTheme } from '../../../foundation/theme/theme';
import type { SessionVideo } from '../../../lib/store/video/model';
import { FadeView } from '../../../platform/FadeView';
import { ComposedVideoPage } from '../../ComposedPage/ComposedVideoPage';
import { isRestricted } from '../access';
import { DelayedLoader } from '../DelayedLoader';
import { getEPGProgramme } from '../liveRules';
import { needsRecording } from '../useRecording';
import { Backdrop } from './Backdrop';
import { EventPage } from './EventPage';
import { LiveStartPrompt } from './LiveStartPrompt';
import { type PageName, pageOf } from './pageRules';
import { TitlePage } from './TitlePage';
import { UnavailablePage } from './UnavailablePage';

export interface VideoOverlayProps {
  /** Nothing until the service has told of it. */
  data: SessionVideo | undefined;
  /** A video on demand has played to its end. */
  videoEnded: boolean;
  /** The video was asked for, and its first picture is not there yet. */
  videoIsLoading: boolean;
  /** Of an event that is over; not known until the service has been asked for its streams. */
  hasRecording?: boolean;
  /** Begins a video at its beginning, and a programme with what is on air. */
  loadVideo(): void;
  /** Begins a video where the viewer left it, and a programme at its beginning. */
  loadAndSeekVideo(): void;
  setAsFavourite(): void;
}

export interface PageProps extends Omit<VideoOverlayProps, 'data'> {
  data: SessionVideo;
}

/** The page that the service describes. */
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

/** What fades away stays as it was. */
const Page = memo(
  function Page(props: PageProps) {
    const [shown, setShown] = useState(() => pageOf(props.data, props.hasRecording));
    const fitting = pageOf(props.data, props.hasRecording);
    // An event that has just gone on air begins by itself: nobody needs another page for that.
    const isBeginning = shown === 'event' && props.data.live && !isRestricted(props.data);
    if (fitting !== shown && !isBeginning) setShown(fitting);
    const Named = pages[shown];
    return <Named {...props} />;
  },
  (_, { videoIsLoading }) => videoIsLoading,
);

function pictureOf(video: SessionVideo) {
  const programme = pageOf(video) === 'liveStart' ? getEPGProgramme(video) : null;
  return programme?.thumbnailUrl || video.thumbnailUrl;
}

/** Stands in place of a video that does not play yet, or no longer. */
export function VideoOverlay({ data, ...props }: VideoOverlayProps) {
  const { videoIsLoading } = props;
  const [isSettled, setSettled] = useState(false);
  // The texts and the buttons come with the picture; the service's page has one of its own.
  const isDescribed = data !== undefined && pageOf(data) === 'described';
  const isUnclear = data && needsRecording(data) && props.hasRecording === undefined;
  const isReady = data && !isUnclear && (isSettled || isDescribed);
  // The service's page stays until the video is there: behind it is another picture.
  const isFading = videoIsLoading && !isDescribed;
  return (
    <View style={[styles.layer, { backgroundColor: getTheme().BACKGROUND_COLOR }]}>
      <FocusableElement isSpare />
      {data && <Backdrop imageUrl={pictureOf(data)} onSettled={() => setSettled(true)} />}
      {isReady && (
        <View {...{ inert: videoIsLoading }} style={styles.layer}>
          <FadeView opacity={isFading ? 0 : 1} style={styles.layer}>
            {/* The video may not come after all. */}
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
