/** Time without a key press after which idle tasks may run. */
const IDLE_TIME_MS = 200;

let lastKeyTime = Number.NEGATIVE_INFINITY;

/** Records the time of a key press. Idle tasks wait until some time has passed since the latest one. */
export function recordKeyPress() {
  lastKeyTime = performance.now();
}

/**
 * Returns a function that runs a task once no key has been pressed for a moment. Otherwise, the task
 * would delay the reaction to key presses on a slow device. A new task replaces the pending one, and a
 * call without a task cancels it.
 */
export function createIdleScheduler() {
  let timer: ReturnType<typeof setTimeout> | undefined;
  return (task?: () => void) => {
    clearTimeout(timer);
    if (!task) return;
    const wait = () => {
      const remaining = lastKeyTime + IDLE_TIME_MS - performance.now();
      if (remaining > 0) timer = setTimeout(wait, remaining);
      else task();
    };
    timer = setTimeout(wait, 0);
  };
}

/** Delay of tasks that would otherwise slow down the first screen. */
const START_DELAY_MS = 10_000;

/**
 * Runs a task ten seconds after this call, or later if the viewer is pressing keys then. Use this at
 * start for tasks that would slow down the first screen.
 */
export const runAfterStart = (task: () => void) => {
  setTimeout(() => createIdleScheduler()(task), START_DELAY_MS);
};
