import { StyleSheet, View } from 'react-native';
import { Button } from '../../../components/Button';
import { BackgroundColor } from '../../../components/buttonColors';
import { IconName } from '../../../components/icons/iconNames';
import { Loader } from '../../../components/Loader';
import { FocusKeys } from '../../../focus/focusKeys';
import { Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import type { SessionVideo } from '../../../lib/store/video/model';
import { BUTTON_LABELS } from '../../../localisation/labelKeys';
import { HeroDetails } from '../../Hero/HeroDetails';

export interface VideoOverlayProps {
  /** Nothing until the platform has told of it. */
  data: SessionVideo | undefined;
  /** A video on demand has played to its end. */
  videoEnded: boolean;
  /** The video was asked for, and its first picture is not there yet. */
  videoIsLoading: boolean;
  /** Begins a video at its beginning, and a programme with what is on air. */
  loadVideo(): void;
  /** Begins a video where the viewer left it, and a programme at its beginning. */
  loadAndSeekVideo(): void;
  setAsFavourite(): void;
}

/** Stands in place of a video that does not play yet, or no longer. */
export function VideoOverlay(props: VideoOverlayProps) {
  const { data, videoIsLoading, videoEnded, loadVideo, loadAndSeekVideo } = props;
  return (
    <View style={[styles.overlay, { backgroundColor: getTheme().BACKGROUND_COLOR }]}>
      {data && <HeroDetails title={data.title} description={data.description} />}
      {videoIsLoading || !data ? (
        <Loader />
      ) : (
        <View style={styles.buttons}>
          <Button
            focusKey={FocusKeys.RESTART}
            forceFocus
            label={videoEnded ? BUTTON_LABELS.RESTART : BUTTON_LABELS.RESUME}
            icon={IconName.RETRY}
            backgroundColor={BackgroundColor.TRANSLUCENT}
            onPress={videoEnded ? loadVideo : loadAndSeekVideo}
          />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  overlay: { position: 'absolute', inset: 0, justifyContent: 'center' },
  buttons: { flexDirection: 'row', marginTop: Styles.GUTTER },
});
