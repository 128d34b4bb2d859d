import { type ComponentProps, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '../../../components/Button';
import { BackgroundColor } from '../../../components/buttonColors';
import { IconName } from '../../../components/icons/iconNames';
import { FocusKeys } from '../../../focus/focusKeys';
import { $realm } from '../../../foundation/realm/service';
import { isContentVod } from '../../../lib/store/content/predicates';
import { EContentType } from '../../../lib/store/content/vocabulary';
import type { SessionVideo } from '../../../lib/store/video/model';
import { BUTTON_LABELS } from '../../../localisation/labelKeys';
import { onRemoteEvent } from '../../../platform/remote';
import { ButtonWithCountdown } from '../ButtonWithCountdown';
import { isOver } from '../liveRules';
import { getResumePosition } from '../playerUtils';
import type { PageProps } from './VideoOverlay';

const look = {
  backgroundColor: BackgroundColor.TRANSLUCENT,
  justifyPosition: 'alignStart',
  disableZoom: true,
} satisfies Partial<ComponentProps<typeof Button>>;

/** Where the viewer is in the middle of it. */
const isBegun = (video: SessionVideo) =>
  isContentVod(video) && getResumePosition(video) !== undefined;

/** Episodes are kept with their season. */
const canBeFavourite = ({ type }: SessionVideo) =>
  (type === EContentType.VOD || type === EContentType.VOD_VIDEO) &&
  !$realm.dataRaw.watchlistsEnabled;

/** Whoever presses a key wants to choose. What opened the page may still be held, or let go now. */
function useHasPressedKey() {
  const [hasPressed, setPressed] = useState(false);
  useEffect(
    () =>
      onRemoteEvent(({ eventKeyAction, isRepeat }) => {
        if (eventKeyAction === 0 && !isRepeat) setPressed(true);
      }),
    [],
  );
  return hasPressed;
}

function ResumeButton({ onPress }: { onPress: () => void }) {
  const hasPressedKey = useHasPressedKey();
  return (
    <ButtonWithCountdown
      {...look}
      focusKey={FocusKeys.RESUME}
      forceFocus
      label={BUTTON_LABELS.RESUME}
      icon={IconName.RETRY}
      countdownEnabled={!hasPressedKey}
      onCountdownComplete={onPress}
      onPress={onPress}
    />
  );
}

const starts = {
  fresh: { label: BUTTON_LABELS.PLAY, icon: IconName.PLAY },
  begun: { label: BUTTON_LABELS.PLAY_FROM_BEGINNING, icon: IconName.PLAY },
  ended: { label: BUTTON_LABELS.RESTART, icon: IconName.RETRY },
};

/** The ways into a video. The first of them is taken by itself unless the video was just seen. */
export function PlayButtons(props: PageProps) {
  const { data, videoEnded, loadVideo, loadAndSeekVideo, setAsFavourite } = props;
  const start = videoEnded ? 'ended' : isBegun(data) ? 'begun' : 'fresh';
  // The viewer may have begun it elsewhere, which the card does not know yet.
  const play = start === 'fresh' && isContentVod(data) ? loadAndSeekVideo : loadVideo;
  return (
    <View style={styles.column}>
      {start === 'begun' && <ResumeButton onPress={loadAndSeekVideo} />}
      <ButtonWithCountdown
        {...look}
        {...starts[start]}
        focusKey={FocusKeys.RESUME_BUTTON}
        forceFocus={start !== 'begun'}
        // An event may have ended while the viewer read its page.
        countdownEnabled={start === 'fresh' && !isOver(data)}
        onCountdownComplete={play}
        onPress={play}
      />
      {canBeFavourite(data) && (
        <Button
          {...look}
          focusKey={FocusKeys.FAVOURITE_BUTTON}
          label={
            data.favourite ? BUTTON_LABELS.REMOVE_FROM_FAVOURITES : BUTTON_LABELS.ADD_TO_FAVOURITES
          }
          icon={data.favourite ? IconName.STAR : IconName.STAR_LINE}
          onPress={setAsFavourite}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ column: { alignSelf: 'flex-start' } });
