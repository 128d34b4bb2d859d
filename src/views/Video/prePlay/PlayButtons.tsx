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

const buttonProps = {
  backgroundColor: BackgroundColor.TRANSLUCENT,
  justifyPosition: 'alignStart',
  disableZoom: true,
} satisfies Partial<ComponentProps<typeof Button>>;

/** Whether the viewer has watched a part of the video, so that it can be resumed. */
const canResume = (video: SessionVideo) =>
  isContentVod(video) && getResumePosition(video) !== undefined;

/**
 * Whether the page has a button that adds the video to the favourites. The button is missing for
 * episodes and events, and if the tenant has watchlists instead of favourites.
 */
const canBeFavourite = ({ type }: SessionVideo) =>
  (type === EContentType.VOD || type === EContentType.VOD_VIDEO) &&
  !$realm.dataRaw.watchlistsEnabled;

/**
 * Whether the viewer has pressed a key on this page. Ignores the key that has opened the page, which
 * may still be held or be released now.
 */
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
      {...buttonProps}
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

const startButtons = {
  notStarted: { label: BUTTON_LABELS.PLAY, icon: IconName.PLAY },
  started: { label: BUTTON_LABELS.PLAY_FROM_BEGINNING, icon: IconName.PLAY },
  ended: { label: BUTTON_LABELS.RESTART, icon: IconName.RETRY },
};

/**
 * The buttons that start a video or add it to the favourites. The first one usually has a countdown,
 * after which the video starts.
 */
export function PlayButtons(props: PageProps) {
  const { data, videoEnded, loadVideo, loadAndSeekVideo, setAsFavourite } = props;
  const state = videoEnded ? 'ended' : canResume(data) ? 'started' : 'notStarted';
  // Resume a film even if no saved position is known yet. The viewer may have just watched a part of it
  // on another device, and the position is requested again when the video starts.
  const play = state === 'notStarted' && isContentVod(data) ? loadAndSeekVideo : loadVideo;
  return (
    <View style={styles.column}>
      {state === 'started' && <ResumeButton onPress={loadAndSeekVideo} />}
      <ButtonWithCountdown
        {...buttonProps}
        {...startButtons[state]}
        focusKey={FocusKeys.RESUME_BUTTON}
        forceFocus={state !== 'started'}
        // Don't start a recording automatically. The event may have just ended while the viewer was
        // reading this page.
        countdownEnabled={state === 'notStarted' && !isOver(data)}
        onCountdownComplete={play}
        onPress={play}
      />
      {canBeFavourite(data) && (
        <Button
          {...buttonProps}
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
