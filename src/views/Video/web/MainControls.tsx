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
import { useIsOnAir } from './isOnAir';
import { SeekLine } from './SeekLine';
import { WebButtons } from './WebButtons';
import type { WebControlsProps } from './WebControls';

const Title = ({ view }: { view: PlayerViewProps }) => (
  <TitleBlock view={view} isOnAir={useIsOnAir()} />
);

/** Has the arrows and select for as long as it is there. */
export function MainControls({ view, video, opener }: WebControlsProps) {
  const { translations, relatedVideos, metadata, nowPlaying } = view;
  const { overlayStates, state } = usePlayerContext();
  const { isOverlayActive } = state;
  const { isOverlayOpen } = useOverlay();
  const layer = useRef<HTMLDivElement>(null);
  const [hasRail, setRail] = useState(false);
  const hasMenu = hasRail || isOverlayOpen;
  useKeepControlsVisible(hasMenu);
  const tell = useEffectEvent((isOpen: boolean) => view.onMenuChange?.({ isOpen }));
  useEffect(() => {
    if (!hasMenu) return;
    tell(true);
    return () => tell(false);
  }, [hasMenu]);

  const panel = hasRail ? 'videos' : undefined;
  // An overlay needs the room, and the subtitles can be seen below it.
  const isShown = isOverlayActive && !isOverlayOpen;
  useShownControls(layer, isShown && (panel ?? 'main'));
  useLayoutEffect(() => (layer.current ? addLayer(layer.current) : undefined), []);
  // Whoever comes back from something of the client's finds the button that led there.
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
        <div className="player-layer" data-shown={isShown} data-panel={panel}>
          <div className="player-main">
            <Title view={view} />
            <SeekLine label={metadata?.title} dateFormat={nowPlaying?.dateFormat} />
            <WebButtons
              view={view}
              video={video}
              onLeave={(focusKey) => {
                opener.current = focusKey;
              }}
              onOpenVideos={() => {
                if (!view.onRelatedVideosIconClicked?.()) setRail(true);
              }}
            />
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
