import { use, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Icon } from '../../../../../components/icons/Icon';
import { IconName } from '../../../../../components/icons/iconNames';
import { FocusContainer } from '../../../../../focus/FocusContainer';
import { FocusKeys } from '../../../../../focus/focusKeys';
import { setFocus } from '../../../../../focus/registry';
import { Styles } from '../../../../../foundation/theme/metrics';
import { useTranslate } from '../../../../../localisation/context';
import { BUTTON_LABELS, TTS_LABELS } from '../../../../../localisation/labelKeys';
import { DialogTitleId } from '../../../../../platform/DialogView';
import { FocusView } from '../../../../../platform/FocusView';
import { useOverlay } from '../../../../Overlay/OverlayContext';
import { updateUserSubtitleLanguage } from '../../../source/subtitleLanguage';
import { applySavedCaptionStyle } from './applySavedCaptionStyle';
import { CaptionsSettingButton } from './CaptionsSettingButton';
import { ChoiceColumn } from './ChoiceColumn';
import type { AudioTrack, LanguageOverlayPayload, SubtitleTrack } from './LanguageOverlayPayload';
import { LanguageTrack } from './LanguageTrack';
import { sharedStyles, styles } from './styles';
import { useBackStep } from './useBackStep';

const OPENER_FOCUS_KEY = `${FocusKeys.PLAYER_CONTROL_PREFIX}${FocusKeys.PLAYER_LANGUAGE}`;

const getSubtitlesKey = ({ label }: SubtitleTrack) =>
  `${FocusKeys.OVERLAY_LANGUAGES}-subtitle-${label}`;
const getAudioKey = ({ id }: AudioTrack) => `${FocusKeys.OVERLAY_LANGUAGES}-audio-${id}`;

/** The menu in which the viewer selects subtitles and audio. */
export function VideoLanguageOverlay({ payload }: { payload: LanguageOverlayPayload }) {
  const { audio, subtitles, closedCaption } = payload;
  const { translate } = useTranslate();
  const { closeOverlay } = useOverlay();
  const [activeAudio, setActiveAudio] = useState(() => audio.getActiveTrack());
  const [activeSubtitles, setActiveSubtitles] = useState(() => subtitles.getActiveTrack());
  const availableSubtitles = subtitles.tracks.filter(({ label }) => label);
  const availableAudio = audio.tracks.filter(({ label }) => label);

  useBackStep(() => {
    closeOverlay();
    queueMicrotask(() => setFocus(OPENER_FOCUS_KEY));
  });

  function selectAudio(track: AudioTrack) {
    audio.setTrack(track);
    setActiveAudio(track);
  }
  function selectSubtitles(track: SubtitleTrack) {
    applySavedCaptionStyle(closedCaption);
    subtitles.setTrack(track);
    setActiveSubtitles(track);
    updateUserSubtitleLanguage(track.lang);
  }

  return (
    <FocusContainer
      focusKey={FocusKeys.OVERLAY_LANGUAGES}
      isFocusBoundary
      shouldStealFocus
      preferredChildFocusKey={availableAudio[0] && getAudioKey(availableAudio[0])}
    >
      <View
        id={use(DialogTitleId)}
        accessibilityLabel={translate(BUTTON_LABELS.AUDIO_AND_SUBTITLES)}
        style={[sharedStyles.panel, sharedStyles.columns, styles.languages]}
      >
        {availableSubtitles.length > 0 && (
          <ChoiceColumn
            title={translate(TTS_LABELS.SUBTITLES)}
            choices={availableSubtitles}
            getKey={getSubtitlesKey}
            renderChoice={(track, focusProps) => (
              <LanguageTrack
                {...focusProps}
                track={track}
                activeTrack={activeSubtitles}
                onChange={selectSubtitles}
              />
            )}
          />
        )}
        {availableAudio.length > 0 && (
          <ChoiceColumn
            title={translate(TTS_LABELS.AUDIO)}
            choices={availableAudio}
            getKey={getAudioKey}
            renderChoice={(track, focusProps) => (
              <LanguageTrack
                {...focusProps}
                track={track}
                activeTrack={activeAudio}
                onChange={selectAudio}
              />
            )}
          />
        )}
        {availableSubtitles.length > 0 && closedCaption.activeDisplaySettings && (
          <FocusView autoFocus style={ownStyles.captionSettings}>
            <Icon
              name={IconName.SUBTITLE}
              width={Styles.VIDEO_HEADER_ICON_SIZE_BIG}
              height={Styles.VIDEO_HEADER_ICON_SIZE_BIG}
            />
            <CaptionsSettingButton payload={payload} />
          </FocusView>
        )}
      </View>
    </FocusContainer>
  );
}

const ownStyles = StyleSheet.create({
  captionSettings: { alignItems: 'center', gap: Styles.GUTTER },
});
