import { createContext, type ReactNode, use, useMemo, useState } from 'react';
import { usePlayerContext } from '../context/PlayerContext';
import { getTextTrackTypes } from '../helpers/tracks';

/** A rate, and what it is called where that is not the number. */
export type PlaybackSpeedOption = number | { label: string; value: number };

interface QualityLevelsOptions {
  hideQualityLevels: boolean;
  /** The viewer can say what matters to him, in place of a quality. */
  showBandwidthUsageOptions: boolean;
  showBitrate: boolean;
  /** The same qualities are listed once for each set of them. */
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
  /** Nothing where the speed cannot be chosen. */
  playbackSpeeds?: PlaybackSpeedOption[];
  qualityLevelsOptions: QualityLevelsOptions;
  showSettingsControl: boolean;
}

const usualQualityOptions: QualityLevelsOptions = {
  hideQualityLevels: false,
  showBandwidthUsageOptions: true,
  showBitrate: false,
  showLevelVariants: false,
};

/** What can be set for the video that plays. */
export const SettingsContext = createContext<SettingsContextValue | undefined>({
  hideAudioTracks: false,
  hideTextTracks: false,
  qualityLevelsOptions: usualQualityOptions,
  showSettingsControl: true,
});

export function useSettingsContext(): SettingsContextValue {
  const value = use(SettingsContext);
  if (!value) throw new Error('SettingsContext must be used inside its Provider');
  return value;
}

/** One quality is listed twice: by itself, and as what the player chooses. */
const NO_CHOICE = 2;

export function SettingsContextProvider({
  playbackSpeeds,
  qualityLevelsOptions = {},
  children,
  ...hidden
}: SettingsOptions & { children?: ReactNode }) {
  const { textTracks, audioTracks, levels, isCasting } = usePlayerContext().state;
  const hideTextTracks = hidden.hideTextTracks || getTextTrackTypes(textTracks).length === 0;
  const hideAudioTracks = hidden.hideAudioTracks || audioTracks.length < 2;

  // Whoever writes the list anew with each drawing still means the same one.
  const [heldSpeeds, holdSpeeds] = useState(playbackSpeeds);
  const hasSpeeds = !isCasting && Boolean(playbackSpeeds?.length);
  if (hasSpeeds !== Boolean(heldSpeeds)) holdSpeeds(hasSpeeds ? playbackSpeeds : undefined);

  const [firstOptions] = useState({ ...usualQualityOptions, ...qualityLevelsOptions });
  const hasLevels = levels.length > NO_CHOICE && !isCasting;
  const hideQualityLevels = !hasLevels || Boolean(qualityLevelsOptions.hideQualityLevels);
  const showBandwidthUsageOptions =
    hasLevels && qualityLevelsOptions.showBandwidthUsageOptions !== false;

  const value = useMemo(
    () => ({
      hideAudioTracks,
      hideTextTracks,
      playbackSpeeds: heldSpeeds,
      qualityLevelsOptions: { ...firstOptions, hideQualityLevels, showBandwidthUsageOptions },
      showSettingsControl:
        !hideTextTracks || Boolean(heldSpeeds) || !hideAudioTracks || !hideQualityLevels,
    }),
    [
      hideAudioTracks,
      hideTextTracks,
      heldSpeeds,
      firstOptions,
      hideQualityLevels,
      showBandwidthUsageOptions,
    ],
  );
  return <SettingsContext value={value}>{children}</SettingsContext>;
}
