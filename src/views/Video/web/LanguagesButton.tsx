import { useEffect, useEffectEvent } from 'react';
import { noop } from '../../../foundation/values';
import { getStore } from '../../../lib/store/core/holder';
import { Overlays } from '../../../lib/store/overlay/overlays';
import { ControlButton } from '../../../platform/player/controls/ControlButton';
import { getLanguageName } from '../../../platform/player/tracks';
import { usePlayerContext } from '../../../webPlayer/controls/context/PlayerContext';
import { translateText } from '../../../webPlayer/controls/core/texts';
import { useOverlay } from '../../Overlay/OverlayContext';
import type { LanguageOverlayPayload } from './components/videoOverlay/LanguageOverlayPayload';
import { styles } from './components/videoOverlay/styles';
import type { WebPlayer } from './createWebPlayer';

const languageOverlays: unknown[] = [Overlays.LanguageOptions, Overlays.CaptionSettings];

interface Props {
  label: string;
  video: WebPlayer;
}

/** The button that opens the menu for audio and subtitles. Hidden if the video offers no choice. */
export function LanguagesButton({ label, video }: Props) {
  const { controls, player, state } = usePlayerContext();
  const { openOverlay, closeOverlay } = useOverlay();
  // Close the menu when this player is removed: the menu controls this player.
  const closeLanguageOverlay = useEffectEvent(() => {
    if (languageOverlays.includes(getStore()?.getState().overlay.route)) closeOverlay();
  });
  useEffect(() => () => closeLanguageOverlay(), []);
  const { audioTracks, textTracks, htmlTextTrackDisplaySettings } = state;
  if (!player || (audioTracks.length < 2 && textTracks.length === 0)) return null;

  const noSubtitles = { label: translateText('Off'), lang: '' };
  // Subtitles from a separate file have no name, so use the name of their language.
  const subtitles = textTracks.map(({ src, lang, label }) => ({
    lang,
    label: src ? getLanguageName(lang) || translateText('Unknown') : label,
  }));
  const payload: LanguageOverlayPayload = {
    audio: {
      tracks: audioTracks,
      getActiveTrack: player.getCurrentAudioTrack,
      setTrack: video.chooseAudio,
    },
    subtitles: {
      tracks: subtitles.length > 0 ? [noSubtitles, ...subtitles] : [],
      getActiveTrack: player.getCurrentTextTrack,
      setTrack: (chosen) => video.chooseSubtitles(textTracks[subtitles.indexOf(chosen)]),
    },
    closedCaption: {
      activeDisplaySettings: htmlTextTrackDisplaySettings,
      setDisplaySettings: controls.updateHtmlTextTrackDisplaySettings,
    },
    isVideoPaused: player.getIsPaused,
    pauseVideo: controls.pause,
    playVideo() {
      // The caption settings call this function when they are closed. Don't start the video again if it
      // has ended by then.
      if (!player.getHasEnded()) controls.play().catch(noop);
    },
  };
  return (
    <ControlButton
      focusKey="PLAYER_CONTROL_LANGUAGE"
      icon="tracks"
      label={label}
      onPress={() => openOverlay(Overlays.LanguageOptions, payload, styles.languageOverlayOverride)}
    />
  );
}
