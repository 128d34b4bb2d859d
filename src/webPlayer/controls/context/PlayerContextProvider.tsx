/*
 * Connects a player to the React controls below it. Events of the player, its plugins and casting
 * are merged into one store, whose state is published through the context together with functions
 * that act on the player. The store and the overlay states last as long as the component, while
 * the subscriptions and controls are renewed when the player changes.
 */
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
  /** Time after which unused controls are hidden, in milliseconds. */
  defaultOverlayTimeout?: number;
  isFullscreenAllowed?: boolean;
  children?: ReactNode;
}

/** Provides all child controls with the state of a player and with functions to operate it. */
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
  // Lets long-lived callbacks read the current props, so that a changed timeout or fullscreen
  // setting doesn't renew the subscriptions.
  const latestProps = useRef({ defaultOverlayTimeout, isFullscreenAllowed });
  // Runs after each render and stands before the other layout effects, which therefore find the
  // new values in the ref.
  useLayoutEffect(() => {
    latestProps.current = { defaultOverlayTimeout, isFullscreenAllowed };
  });
  const [overlay] = useState(() =>
    createOverlayStates(uiState, () => latestProps.current.defaultOverlayTimeout),
  );
  // The effect does nothing but return `stop` as its cleanup, which React calls on unmounting.
  useEffect(() => overlay.stop, [overlay]);

  // Subscribe in a layout effect, which runs before a video is loaded: the player sends some events
  // only once.
  useLayoutEffect(() => {
    // Take over what the player has already reached, since the subscriptions below report just
    // later changes.
    uiState.merge(readPlayer(player));
    const cleanups = [
      followPlayer(player, uiState),
      followPlugins(player, uiState, () => latestProps.current.isFullscreenAllowed),
      followCasting(player, uiState),
    ];
    return () => {
      for (const cleanup of cleanups) cleanup();
    };
  }, [player, uiState]);
  useLayoutEffect(() => {
    const advertising = player.findPlugin(isGoogleImaClientSidePlugin);
    // Without the advertising plugin, nothing but the prop decides. With it, both must agree: a
    // true prop and a false answer from the plugin give false.
    const isAllowedNow = advertising?.getIsFullscreenAllowed() ?? true;
    uiState.merge({ isFullscreenAllowed: isFullscreenAllowed && isAllowedNow });
  }, [player, uiState, isFullscreenAllowed]);

  const controls = useMemo(() => createControls(player, uiState), [player, uiState]);
  const options = useMemo(
    () => ({ useOptimisticSeeking, optimisticSeekingTimeout }),
    [useOptimisticSeeking, optimisticSeekingTimeout],
  );
  const { overlayStates } = overlay;
  // Keeps the same object until one of its parts changes, because a new object would render all
  // consumers of the context again.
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
