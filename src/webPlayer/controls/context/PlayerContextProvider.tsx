import {
  type ReactNode,
  useEffect,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
  useSyncExternalStore,
} from 'react';
import type { Player } from '../../engine/core/Player';
import { isGoogleImaClientSidePlugin } from '../../engine/core/plugins/advertising/GoogleImaClientSidePlugin';
import { createControls } from './createControls';
import { followCasting } from './followCasting';
import { followPlayer, readPlayer } from './followPlayer';
import { followPlugins } from './followPlugins';
import { createOverlayStates, DEFAULT_OVERLAY_TIMEOUT } from './overlayStates';
import { DEFAULT_OPTIONS, PlayerContext, type PlayerContextOptions } from './PlayerContext';
import { PlayerTimeContextProvider } from './PlayerTimeContext';
import { createUiState, INITIAL_STATE } from './state';

interface Props extends Partial<PlayerContextOptions> {
  player: Player;
  /** Milliseconds until controls hide that nobody uses. */
  defaultOverlayTimeout?: number;
  isFullscreenAllowed?: boolean;
  children?: ReactNode;
}

/** Gives a player to the controls within. */
export function PlayerContextProvider({
  player,
  defaultOverlayTimeout = DEFAULT_OVERLAY_TIMEOUT,
  isFullscreenAllowed = INITIAL_STATE.isFullscreenAllowed,
  useOptimisticSeeking = DEFAULT_OPTIONS.useOptimisticSeeking,
  optimisticSeekingTimeout = DEFAULT_OPTIONS.optimisticSeekingTimeout,
  children,
}: Props) {
  const [uiState] = useState(createUiState);
  const state = useSyncExternalStore(uiState.subscribe, uiState.get);
  const given = useRef({ defaultOverlayTimeout, isFullscreenAllowed });
  useLayoutEffect(() => {
    given.current = { defaultOverlayTimeout, isFullscreenAllowed };
  });
  const [overlay] = useState(() =>
    createOverlayStates(uiState, () => given.current.defaultOverlayTimeout),
  );
  useEffect(() => overlay.stop, [overlay]);

  // Before anything else happens to the player: some of its events come once.
  useLayoutEffect(() => {
    uiState.merge(readPlayer(player));
    const ends = [
      followPlayer(player, uiState),
      followPlugins(player, uiState, () => given.current.isFullscreenAllowed),
      followCasting(player, uiState),
    ];
    return () => {
      for (const end of ends) end();
    };
  }, [player, uiState]);
  useLayoutEffect(() => {
    const advertising = player.findPlugin(isGoogleImaClientSidePlugin);
    const isAllowedNow = advertising?.getIsFullscreenAllowed() ?? true;
    uiState.merge({ isFullscreenAllowed: isFullscreenAllowed && isAllowedNow });
  }, [player, uiState, isFullscreenAllowed]);

  const controls = useMemo(() => createControls(player, uiState), [player, uiState]);
  const options = useMemo(
    () => ({ useOptimisticSeeking, optimisticSeekingTimeout }),
    [useOptimisticSeeking, optimisticSeekingTimeout],
  );
  const { overlayStates } = overlay;
  const value = useMemo(
    () => ({ controls, options, overlayStates, player, state }),
    [controls, options, overlayStates, player, state],
  );
  return (
    <PlayerContext value={value}>
      <PlayerTimeContextProvider
        player={player}
        breaks={state.breaks}
        isPlayingBreak={state.isPlayingBreak}
        optimisticSeekingTimeout={optimisticSeekingTimeout}
      >
        {children}
      </PlayerTimeContextProvider>
    </PlayerContext>
  );
}
