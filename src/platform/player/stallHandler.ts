/** Time without data, in milliseconds, after which a video is loaded again. */
const RELOAD_DELAY_MS = 6000;
/**
 * Time without data, in milliseconds, after which the player gives up a video that has stopped at the
 * same position again, or whose first frame isn't loaded yet. If `canGiveUp` returns false, the player
 * loads the video again instead.
 */
const GIVE_UP_DELAY_MS = 20_000;

interface Options {
  /**
   * Returns the current position in seconds. For a live stream, this is the broadcast time in seconds
   * since 1970.
   */
  getPosition(): number;
  /**
   * Whether the first frame of the video is still being loaded. The player then waits longer for data.
   */
  isLoading(): boolean;
  /** Whether the player may give up the video. Otherwise, it keeps loading the video again. */
  canGiveUp(): boolean;
  reload(): void;
  giveUp(): void;
}

/**
 * Creates a handler for a video that receives no data although its server answers. The handler loads
 * the video again, or gives it up if it stops at the same position again. It returns whether the video
 * is loaded again.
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
