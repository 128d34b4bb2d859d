import { createContext, type ReactNode, use, useMemo, useState } from 'react';
import { usePlayerContext } from '../context/PlayerContext';
import { getTextTrackTypes } from '../helpers/tracks';

/** A playback speed. It has a label if it isn't displayed as a number. */
export type PlaybackSpeedOption = number | { label: string; value: number };

interface QualityLevelsOptions {
  hideQualityLevels: boolean;
  /**
   * Whether the viewer can also choose between saving data and a better picture, without selecting a
   * certain quality.
   */
  showBandwidthUsageOptions: boolean;
  showBitrate: boolean;
  /**
   * Whether the qualities are listed once for each variant of the stream, such as primary and backup.
   */
  showLevelVariants: boolean;
}

export interface SettingsOptions {
  playbackSpeeds?: PlaybackSpeedOption[];
  hideAudioTracks?: boolean;
  hideTextTracks?: boolean;
  qualityLevelsOptions?: Partial<QualityLevelsOptions>;
}

interface SettingsContextValue {
  hideAudioTracks: boolean;
  hideTextTracks: boolean;
  /** Undefined if the viewer can't change the speed. */
  playbackSpeeds?: PlaybackSpeedOption[];
  qualityLevelsOptions: QualityLevelsOptions;
  showSettingsControl: boolean;
}

const defaultQualityOptions: QualityLevelsOptions = {
  hideQualityLevels: false,
  showBandwidthUsageOptions: true,
  showBitrate: false,
  showLevelVariants: false,
};

/** The settings that are available for the current video. */
export const SettingsContext = createContext<SettingsContextValue | undefined>({
  hideAudioTracks: false,
  hideTextTracks: false,
  qualityLevelsOptions: defaultQualityOptions,
  showSettingsControl: true,
});

export function useSettingsContext(): SettingsContextValue {
  const value = use(SettingsContext);
  if (!value) throw new Error('SettingsContext must be used inside its Provider');
  return value;
}

/** Number of levels if a video has a single quality: this quality and the automatic one. */
const SINGLE_QUALITY_LEVELS = 2;

export function SettingsContextProvider({
  playbackSpeeds,
  qualityLevelsOptions = {},
  children,
  ...hidden
}: SettingsOptions & { children?: ReactNode }) {
  const { textTracks, audioTracks, levels, isCasting } = usePlayerContext().state;
  const hideTextTracks = hidden.hideTextTracks || getTextTrackTypes(textTracks).length === 0;
  const hideAudioTracks = hidden.hideAudioTracks || audioTracks.length < 2;

  // Keep the first array of speeds, because a new array in each render would render all settings again.
  const [stableSpeeds, setStableSpeeds] = useState(playbackSpeeds);
  const hasSpeeds = !isCasting && Boolean(playbackSpeeds?.length);
  if (hasSpeeds !== Boolean(stableSpeeds)) setStableSpeeds(hasSpeeds ? playbackSpeeds : undefined);

  const [initialOptions] = useState({ ...defaultQualityOptions, ...qualityLevelsOptions });
  const hasLevels = levels.length > SINGLE_QUALITY_LEVELS && !isCasting;
  const hideQualityLevels = !hasLevels || Boolean(qualityLevelsOptions.hideQualityLevels);
  const showBandwidthUsageOptions =
    hasLevels && qualityLevelsOptions.showBandwidthUsageOptions !== false;

  const value = useMemo(
    () => ({
      hideAudioTracks,
      hideTextTracks,
      playbackSpeeds: stableSpeeds,
      qualityLevelsOptions: { ...initialOptions, hideQualityLevels, showBandwidthUsageOptions },
      showSettingsControl:
        !hideTextTracks || Boolean(stableSpeeds) || !hideAudioTracks || !hideQualityLevels,
    }),
    [
      hideAudioTracks,
      hideTextTracks,
      stableSpeeds,
      initialOptions,
      hideQualityLevels,
      showBandwidthUsageOptions,
    ],
  );
  return <SettingsContext value={value}>{children}</SettingsContext>;
}
