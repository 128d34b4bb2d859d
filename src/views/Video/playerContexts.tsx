import { createContext, type ReactNode, useMemo, useState } from 'react';
import type { SessionVideo } from '../../lib/store/video/model';
import type { NativePlayer, PlayerReports } from '../../platform/player/contract';
import { AnnotationsContextProvider } from './annotations';
import { updateUserSubtitleLanguage } from './source/subtitleLanguage';

/** What others may ask of the player; nothing until its media is ready. */
interface Commands {
  seekTo?: NativePlayer['seekTo'] | null;
  /** Where the video is, in seconds. */
  getPosition?: () => number | undefined;
}

interface PlayerContext {
  controls: Commands & { updateControls: ((commands: Commands) => void) | null };
  updateUserSubtitles: PlayerReports['onSubtitleTrackChanged'] | null;
}

/** The way to the player for what is drawn around it. */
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
  const [commands, updateControls] = useState<Commands>({});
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
