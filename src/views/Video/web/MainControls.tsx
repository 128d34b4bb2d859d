import '../../../platform/player/controls/buttons.css';
import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { coverOthers, takeFocus } from '../../../platform/focusEngine';
import { ClientButtons } from '../../../platform/player/controls/ClientButtons';
import { ControlButton } from '../../../platform/player/controls/ControlButton';
import { TitleBlock } from '../../../platform/player/controls/TitleBlock';
import { useShownControls } from '../../../platform/player/controls/useShownControls';
import { VideoRail } from '../../../platform/player/controls/VideoRail';
import { ConnectedOverlay } from '../../../webPlayer/controls/components/Overlay';
import { ConnectedPlayPause } from '../../../webPlayer/controls/components/PlayPause';
import { usePlayerContext } from '../../../webPlayer/controls/context/PlayerContext';
import {
  useJumps,
  usePlayerTimeContext,
} from '../../../webPlayer/controls/context/PlayerTimeContext';
import { useKeptControls } from '../../../webPlayer/controls/core/useKeptControls';
import { useOverlay } from '../../Overlay/OverlayContext';
import { LanguagesButton } from './LanguagesButton';
import { SeekLine } from './SeekLine';
import type { WebControlsProps } from './WebControls';

/** How far the buttons go, in seconds; their labels and icons say so. */
const JUMP = 30;

/** Has the arrows and select for as long as it is there. */
export function MainControls({ view, video, opener }: WebControlsProps) {
  const { translations, relatedVideos, metadata, nowPlaying, source } = view;
  const { controls, overlayStates, player, state } = usePlayerContext();
  const { live, currentTime, seekable } = usePlayerTimeContext();
  const jumps = useJumps();
  const { isOverlayOpen } = useOverlay();
  const layer = useRef<HTMLDivElement>(null);
  const [hasRail, setRail] = useState(false);
  const hasMenu = hasRail || isOverlayOpen;
  useKeptControls(hasMenu);
  const tell = useEffectEvent((isOpen: boolean) => view.onMenuChange?.({ isOpen }));
  useEffect(() => {
    if (!hasMenu) return;
    tell(true);
    return () => tell(false);
  }, [hasMenu]);

  useLayoutEffect(() => (layer.current ? coverOthers(layer.current) : undefined), []);
  const panel = hasRail ? 'videos' : undefined;
  // An overlay needs the room, and the subtitles can be seen below it.
  const isShown = state.isOverlayActive && !isOverlayOpen;
  useShownControls(layer, isShown && (panel ?? 'main'));
  // Whoever comes back from something of the client's finds the button that led there.
  const { isOverlayActive } = state;
  useEffect(() => {
    if (!opener.current) return;
    if (!isOverlayActive) return overlayStates.activateOverlayTimed();
    const selector = `[data-focus-key="${opener.current}"]`;
    const button = layer.current?.querySelector<HTMLElement>(selector);
    opener.current = undefined;
    if (button) takeFocus(button);
  }, [opener, overlayStates, isOverlayActive]);

  const tolerance = player?.getConfig().liveToleranceSeconds ?? 0;
  const isBehind = live && seekable.end - currentTime > tolerance;
  const isOver = Date.now() > (source.limitedSeekableRange.end ?? Infinity);
  return (
    <ConnectedOverlay>
      <div ref={layer} className="player-controls">
        <div className="player-layer" data-shown={isShown} data-panel={panel}>
          <div className="player-main">
            <TitleBlock view={view} isOnAir={live && !isBehind} />
            <SeekLine label={metadata?.title} dateFormat={nowPlaying?.dateFormat} />
            <div className="player-buttons">
              <div>
                <LanguagesButton
                  label={translations.player_audio_and_subtitles_button}
                  video={video}
                />
                {isBehind && !isOver && (
                  <ControlButton
                    focusKey="PLAYER_GO_LIVE"
                    icon="goLive"
                    label={translations.goLive}
                    onPress={() => controls.seekTo(0)}
                  />
                )}
              </div>
              <div>
                <ControlButton
                  focusKey="PLAYER_CONTROL_REWIND"
                  icon="rewind"
                  label={translations.rewind}
                  onPress={() => jumps?.jump(-JUMP)}
                />
                <ConnectedPlayPause />
                <ControlButton
                  focusKey="PLAYER_CONTROL_FAST_FORWARD"
                  icon="forward"
                  label={translations.fastForward}
                  onPress={() => jumps?.jump(JUMP)}
                />
              </div>
              <ClientButtons
                view={view}
                onLeave={(focusKey) => {
                  opener.current = focusKey;
                }}
                onOpenVideos={() => {
                  if (!view.onRelatedVideosIconClicked?.()) setRail(true);
                }}
              />
            </div>
          </div>
          {hasRail && relatedVideos && (
            <VideoRail
              title={translations.moreVideos}
              videos={relatedVideos}
              onPress={({ id, type }) => {
                setRail(false);
                view.onRelatedVideoClicked?.({ id, type });
              }}
              onClose={() => setRail(false)}
            />
          )}
        </div>
      </div>
    </ConnectedOverlay>
  );
}
