import type { UiState } from './state';

/** Time after which unused controls are hidden, in milliseconds. */
export const DEFAULT_OVERLAY_TIMEOUT = 3000;

/** Creates the functions that show and hide the controls. */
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
    /** Elements with this class keep the controls visible while the pointer is over them. */
    keepOverlayActiveClassname: 'keep-overlay-on-hover',
    activateOverlay() {
      stop();
      merge({ isOverlayActive: true });
    },
    activateOverlayTimed,
    deactivateOverlay,
    /**
     * With `keep`, the controls stay visible. Without `keep`, they hide at once, or after `timed`
     * milliseconds (`true` for the default time).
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
