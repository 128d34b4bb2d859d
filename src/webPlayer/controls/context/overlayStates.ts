import type { UiState } from './state';

/** Milliseconds until controls hide that nobody uses. */
export const DEFAULT_OVERLAY_TIMEOUT = 3000;

/** Shows and hides the controls. */
export function createOverlayStates(
  { get, merge }: UiState,
  getTimeout = () => DEFAULT_OVERLAY_TIMEOUT,
) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const stop = () => clearTimeout(timer);

  const deactivateOverlay = () => {
    if (!get().keepOverlayActivated) merge({ isOverlayActive: false });
  };
  const activateOverlayTimed = (ms = getTimeout()) => {
    merge({ isOverlayActive: true });
    stop();
    timer = setTimeout(deactivateOverlay, ms);
  };

  const overlayStates = {
    /** The controls stay while the pointer is over an element of this class. */
    keepOverlayActiveClassname: 'keep-overlay-on-hover',
    activateOverlay() {
      stop();
      merge({ isOverlayActive: true });
    },
    activateOverlayTimed,
    deactivateOverlay,
    /**
     * Whoever keeps them has to let them go again. With a time, they hide so long after the last use
     * by somebody else; without one they come and go at once.
     */
    keepOverlayActivated(keep = false, timed?: true | number) {
      merge({ keepOverlayActivated: keep });
      if (timed !== undefined) activateOverlayTimed(timed === true ? undefined : timed);
      else merge({ isOverlayActive: keep });
    },
  };
  return { overlayStates, stop };
}
export type OverlayStates = ReturnType<typeof createOverlayStates>['overlayStates'];
