import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { addLayer, takeFocus } from '../../../platform/focusEngine';
import { TitleBlock } from '../../../platform/player/controls/TitleBlock';
import { useShownControls } from '../../../platform/player/controls/useShownControls';
import { VideoRail } from '../../../platform/player/controls/VideoRail';
import { ConnectedOverlay } from '../../../webPlayer/controls/components/Overlay';
import { usePlayerContext } from '../../../webPlayer/controls/context/PlayerContext';
import { useKeepControlsVisible } from '../../../webPlayer/controls/core/useKeepControlsVisible';
import { useOverlay } from '../../Overlay/OverlayContext';
import type { PlayerViewProps } from '../player/PlayerView';
import { SeekLine } from './SeekLine';
import { useIsAtLiveEdge } from './useIsAtLiveEdge';
import { WebButtons } from './WebButtons';
import type { WebControlsProps } from './WebControls';

const ConnectedTitleBlock = ({ view }: { view: PlayerViewProps }) => (
  <TitleBlock view={view} isOnAir={useIsAtLiveEdge()} />
);

/**
 * The controls over a video in the web player. While they are mounted, they handle the arrow keys and
 * the select key.
 */
export function MainControls({ view, video, opener }: WebControlsProps) {
  const { translations, relatedVideos, metadata, nowPlaying } = view;
  const { overlayStates, state } = usePlayerContext();
  const { isOverlayActive } = state;
  const { isOverlayOpen } = useOverlay();
  const layer = useRef<HTMLDivElement>(null);
  const [isRailOpen, setRailOpen] = useState(false);
  const hasMenu = isRailOpen || isOverlayOpen;
  useKeepControlsVisible(hasMenu);
  const notifyMenuChange = useEffectEvent((isOpen: boolean) => view.onMenuChange?.({ isOpen }));
  useEffect(() => {
    if (!hasMenu) return;
    notifyMenuChange(true);
    return () => notifyMenuChange(false);
  }, [hasMenu]);

  const panel = isRailOpen ? 'videos' : undefined;
  // Hide the controls while a panel such as the language menu is open: it needs their space. The
  // subtitles remain visible.
  const isVisible = isOverlayActive && !isOverlayOpen;
  useShownControls(layer, isVisible && (panel ?? 'main'));
  useLayoutEffect(() => (layer.current ? addLayer(layer.current) : undefined), []);
  // When the viewer returns from a panel or screen outside the player, display the controls and focus
  // the button that opened it.
  useEffect(() => {
    if (!opener.current) return;
    overlayStates.activateOverlayTimed();
    if (!isOverlayActive) return;
    const selector = `[data-focus-key="${opener.current}"]`;
    const button = layer.current?.querySelector<HTMLElement>(selector);
    opener.current = undefined;
    if (button) takeFocus(button);
  }, [opener, overlayStates, isOverlayActive]);

  return (
    <ConnectedOverlay>
      <div ref={layer} className="player-controls">
        <div className="player-layer" data-shown={isVisible} data-panel={panel}>
          <div className="player-main">
            <ConnectedTitleBlock view={view} />
            <SeekLine label={metadata?.title} dateFormat={nowPlaying?.dateFormat} />
            <WebButtons
              view={view}
              video={video}
              onLeave={(focusKey) => {
                opener.current = focusKey;
              }}
              onOpenVideos={() => {
                if (!view.onRelatedVideosIconClicked?.()) setRailOpen(true);
              }}
            />
          </div>
          {isRailOpen && relatedVideos && (
            <VideoRail
              title={translations.moreVideos}
              videos={relatedVideos}
              onPress={({ id, type }) => {
                setRailOpen(false);
                view.onRelatedVideoClicked?.({ id, type });
              }}
              onClose={() => setRailOpen(false)}
            />
          )}
        </div>
      </div>
    </ConnectedOverlay>
  );
}
