/** Time without data, in milliseconds, after which a video is loaded again. */
const RELOAD_DELAY_MS = 6000;
/** Time without data after which a video is abandoned that has been loaded again already. */
const ABANDON_DELAY_MS = 20_000;

interface Options {
  /** Position of the video, in seconds. */
  getPlace(): number;
  /** Whether the video is being loaded. The engine's own timeouts apply then. */
  isLoading(): boolean;
  /** Whether another load is pointless, or another source can be tried. */
  mayAbandon(): boolean;
  reload(): void;
  abandon(): void;
}

/**
 * Decides what to do with a video that has stopped although its server answers: it is loaded again, but only
 * once at each place. Returns a function that is called with the time without data, in milliseconds, and that
 * returns whether it has loaded the video again.
 */
export function createPatience({ getPlace, isLoading, mayAbandon, reload, abandon }: Options) {
  let reloadedAt = Number.NEGATIVE_INFINITY;
  return (duration: number): boolean => {
    const isRepeated = Math.abs(getPlace() - reloadedAt) < 1 || isLoading();
    if (duration < (isRepeated ? ABANDON_DELAY_MS : RELOAD_DELAY_MS)) return false;
    if (isRepeated && mayAbandon()) {
      abandon();
      return false;
    }
    reloadedAt = getPlace();
    reload();
    return true;
  };
}
