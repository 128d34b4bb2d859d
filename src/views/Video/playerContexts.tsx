import { createContext, type ReactNode, useMemo, useState } from 'react';
import type { SessionVideo } from '../../lib/store/video/model';
import type { NativePlayer, PlayerCallbacks } from '../../platform/player/contract';
import { AnnotationsContextProvider } from './annotations';
import { updateUserSubtitleLanguage } from './source/subtitleLanguage';

/**
 * Functions of the player that other views can call. The functions are missing until the video has been
 * loaded.
 */
interface PlayerCommands {
  seekTo?: NativePlayer['seekTo'] | null;
  /** Returns the position in the video, in seconds. */
  getPosition?: () => number | undefined;
}

interface PlayerContext {
  controls: PlayerCommands & { updateControls: ((commands: PlayerCommands) => void) | null };
  updateUserSubtitles: PlayerCallbacks['onSubtitleTrackChanged'] | null;
}

/**
 * Provides the functions of the player to views outside the player, such as the panel with the
 * chapters.
 */
export const VideoContextNative = createContext<PlayerContext>({
  controls: { seekTo: null, updateControls: null },
  updateUserSubtitles: null,
});

const updateUserSubtitles: PlayerContext['updateUserSubtitles'] = ({ nativeEvent }) =>
  updateUserSubtitleLanguage(nativeEvent.language);

interface Props {
  data: SessionVideo | undefined;
  children: ReactNode;
}

export function VideoContextsWrapper({ data, children }: Props) {
  const [commands, updateControls] = useState<PlayerCommands>({});
  const context = useMemo(
    () => ({ controls: { ...commands, updateControls }, updateUserSubtitles }),
    [commands],
  );
  return (
    <VideoContextNative value={context}>
      <AnnotationsContextProvider data={data}>{children}</AnnotationsContextProvider>
    </VideoContextNative>
  );
}
