/*
 * Combines the title, seek bar, buttons and panels into one focus layer, and decides what is shown
 * and where the focus goes. `useIdleHiding` supplies the visibility, and key presses inside the
 * layer turn it on again. `panel` selects the track menu or the video rail in place of the main
 * controls. The refs `bar` and `opener` come from the parent: the first lets effects move the
 * focus to the seek bar, the second remembers a button while another view is open.
 */
import {
  type RefObject,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { addLayer, focusedElement, takeFocus } from '../../focusEngine';
import { onRemoteEvent } from '../../remote';
import type { NativePlayerViewProps } from '../contract';
import type { Playback } from '../Playback';
import { ButtonRow } from './ButtonRow';
import type { Jumps } from './jumps';
import { SeekBar } from './SeekBar';
import { TitleBlock } from './TitleBlock';
import { TrackMenu } from './TrackMenu';
import { useIdleHiding } from './useIdleHiding';
import { usePlaybackState } from './usePlaybackState';
import { useShownControls } from './useShownControls';
import { VideoRail } from './VideoRail';

interface Props {
  bar: RefObject<HTMLDivElement | null>;
  /**
   * Focus key of the player's button that opened another view, such as the guide. The button gets the
   * focus again when the viewer returns to the player.
   */
  opener: RefObject<string | undefined>;
  playback: Playback;
  jumps: Jumps;
  view: NativePlayerViewProps;
}

/**
 * The controls of a video. They also react to the arrow keys and the select key while they are
 * invisible, because the seek bar then has the focus.
 */
export function ControlsLayer({ bar, opener, playback, jumps, view }: Props) {
  const { translations, relatedVideos } = view;
  const layer = useRef<HTMLDivElement>(null);
  const [panel, setPanel] = useState<'tracks' | 'videos'>();
  // An open panel counts as busy. `opener.current` is read here during the first render, before
  // the layout effect below clears it. The controls must be visible at that point, because the
  // button row is inert while they are hidden and its button couldn't take the focus.
  const [isShown, setShown] = useIdleHiding({
    playback,
    timeout: view.overlayAutoHideTimeout,
    isBusy: panel !== undefined,
    isShownAtFirst: opener.current !== undefined,
  });
  const isOnAir = usePlaybackState(playback, (state) => state.isAtLiveEdge);
  const close = () => setPanel(undefined);
  // An effect event reads the latest `view`, so a new `view` object doesn't make the effect below
  // report the menu again.
  const notifyMenuChange = useEffectEvent((isOpen: boolean) => view.onMenuChange?.({ isOpen }));
  // The cleanup also runs when the component unmounts, so each reported opening is followed by a
  // report of closing.
  useEffect(() => {
    if (panel === undefined) return;
    notifyMenuChange(true);
    return () => notifyMenuChange(false);
  }, [panel]);

  // Layout effects run in the order of their declaration, so the layer is added before the next
  // effect moves the focus into it.
  useLayoutEffect(() => (layer.current ? addLayer(layer.current) : undefined), []);
  useLayoutEffect(() => {
    // Without an opener, the selector looks for the key "undefined", finds no element, and the
    // seek bar gets the focus instead.
    const selector = `[data-focus-key="${opener.current}"]`;
    const target = layer.current?.querySelector<HTMLElement>(selector) ?? bar.current;
    opener.current = undefined;
    if (target) takeFocus(target);
  }, [opener, bar]);
  // Hiding makes the buttons inert, so the focus has to move to the seek bar, where the keys still
  // work.
  useLayoutEffect(() => {
    if (!isShown && bar.current) takeFocus(bar.current);
  }, [isShown, bar]);
  useShownControls(layer, isShown && (panel ?? 'main'));
  useEffect(
    () =>
      onRemoteEvent(({ eventKeyAction, isRepeat }) => {
        const isPress = eventKeyAction === 0 && !isRepeat;
        // Ignore the key if the focus is outside the controls, for example in a dialog above them.
        if (isPress && layer.current?.contains(focusedElement() ?? null)) setShown(true);
      }),
    [setShown],
  );

  return (
    <div ref={layer} className="player-layer" data-shown={isShown} data-panel={panel}>
      <div className="player-main">
        <TitleBlock view={view} isOnAir={isOnAir} />
        <SeekBar
          bar={bar}
          playback={playback}
          jumps={jumps}
          label={view.metadata?.title}
          dateFormat={view.nowPlaying?.dateFormat}
          thumbnailsUrl={view.source.thumbnailsPreview}
        />
        <ButtonRow
          playback={playback}
          jumps={jumps}
          view={view}
          isHidden={!isShown}
          onLeave={(focusKey) => {
            // Written to a ref, not to state, as nothing has to render again. It is read when the
            // controls mount the next time.
            opener.current = focusKey;
          }}
          onOpenTracks={() => setPanel('tracks')}
          onOpenVideos={() => {
            // A truthy result means that the client handles the press itself. With no callback or
            // a falsy result, the panel opens here.
            if (!view.onRelatedVideosIconClicked?.()) setPanel('videos');
          }}
        />
      </div>
      {panel === 'tracks' && (
        <TrackMenu playback={playback} translations={translations} onClose={close} />
      )}
      {panel === 'videos' && relatedVideos && (
        <VideoRail
          title={translations.moreVideos}
          videos={relatedVideos}
          onPress={({ id, type }) => {
            close();
            view.onRelatedVideoClicked?.({ id, type });
          }}
          onClose={close}
        />
      )}
    </div>
  );
}
