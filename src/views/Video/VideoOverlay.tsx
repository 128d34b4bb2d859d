/*
 * Draws a layer with a video's title, description and thumbnail for the times when the video
 * itself isn't playing. A private component reshapes the video into the data that the hero views
 * expect and puts its children below the details. The two exported overlays differ in those
 * children: one passes a button that restarts the video, the other the start time of an event.
 * They hold no state, so whoever renders them decides when they appear.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '../../components/Button';
import { BackgroundColor } from '../../components/buttonColors';
import { IconName } from '../../components/icons/iconNames';
import { Text } from '../../components/Text';
import { FocusKeys } from '../../focus/focusKeys';
import { Styles } from '../../foundation/theme/metrics';
import { HeroDisplayMode } from '../../lib/store/content/vocabulary';
import type { SessionVideo } from '../../lib/store/video/model';
import { getLocalisedDateTime, getLocalisedTime } from '../../localisation/dates';
import { BUTTON_LABELS } from '../../localisation/labelKeys';
import { HeroBackground } from '../Hero/HeroBackground';
import { HeroDetails } from '../Hero/HeroDetails';

interface Props {
  video: SessionVideo;
  children: ReactNode;
}

/** Stands in place of a video that does not play yet, or no longer. */
function VideoOverlay({ video, children }: Props) {
  const { title, description, thumbnailUrl: imageUrl } = video;
  // One object serves both hero views: the background receives it whole, while the details receive
  // its fields as separate props.
  const hero = {
    heroId: 1,
    ...{ title, description },
    background: { imageUrl, gradientLeft: true, gradientTop: true, gradientBottom: true },
    heroComponentsDisplay: {
      showTitle: HeroDisplayMode.ENABLED,
      showDescription: HeroDisplayMode.ENABLED,
    },
  };
  // Without a thumbnail the background is left out, and the details stand directly over whatever
  // lies beneath, because the layer has no colour of its own.
  return (
    <View style={styles.overlay}>
      {imageUrl && <HeroBackground activeHero={hero} hasDeepGradient />}
      <View style={styles.details}>
        <HeroDetails {...hero} />
        {children}
      </View>
    </View>
  );
}

/** After the end of a video. */
export const EndOverlay = ({ video, onRestart }: { video: SessionVideo; onRestart(): void }) => (
  <VideoOverlay video={video}>
    <View style={styles.buttons}>
      <Button
        focusKey={FocusKeys.RESTART}
        forceFocus
        label={BUTTON_LABELS.RESTART}
        icon={IconName.RETRY}
        backgroundColor={BackgroundColor.TRANSLUCENT}
        onPress={onRestart}
      />
    </View>
  </VideoOverlay>
);

/** Before a live event. */
export const UpcomingOverlay = ({ event }: { event: SessionVideo }) => (
  <VideoOverlay video={event}>
    <Text heading style={styles.time}>
      {getLocalisedTime(event.startDate)}
    </Text>
    <Text subheading>{getLocalisedDateTime(event.startDate, { hideYear: true })}</Text>
  </VideoOverlay>
);

const styles = StyleSheet.create({
  overlay: { position: 'absolute', inset: 0, justifyContent: 'center' },
  details: { marginHorizontal: Styles.GUTTER_LARGER },
  time: { marginTop: Styles.GUTTER },
  buttons: { flexDirection: 'row', marginTop: Styles.GUTTER },
});
