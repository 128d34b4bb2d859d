/** Time without data, in milliseconds, after which a video is loaded again. */
const RELOAD_DELAY_MS = 6000;
/**
 * Time without data, in milliseconds, after which the player gives up a video that it has already
 * loaded again.
 */
const GIVE_UP_DELAY_MS = 20_000;

interface Options {
  /** Returns the current position, in seconds. */
  getPosition(): number;
  /** Whether the video is being loaded. It then gets more time, as after a reload. */
  isLoading(): boolean;
  /** Whether the video may be given up. If not, it is loaded again and again. */
  canGiveUp(): boolean;
  reload(): void;
  giveUp(): void;
}

/**
 * Creates a function that handles a video that has stopped although its server answers. The function
 * takes the time without data, in milliseconds, and returns whether it has loaded the video again. If
 * the video stops again at the same position, it is given up.
 */
export function createStallHandler({ getPosition, isLoading, canGiveUp, reload, giveUp }: Options) {
  let reloadedAt = Number.NEGATIVE_INFINITY;
  return (duration: number): boolean => {
    const isRepeated = Math.abs(getPosition() - reloadedAt) < 1 || isLoading();
    if (duration < (isRepeated ? GIVE_UP_DELAY_MS : RELOAD_DELAY_MS)) return false;
    if (isRepeated && canGiveUp()) {
      giveUp();
      return false;
    }
    reloadedAt = getPosition();
    reload();
    return true;
  };
}
