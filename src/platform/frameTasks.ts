/**
 * Returns a function that runs a task after the next frame is displayed, so that the task doesn't delay
 * the response to a key press. A new task replaces the pending one.
 */
export function createFrameScheduler() {
  let pendingTask: (() => void) | undefined;
  return (task: () => void) => {
    const isScheduled = pendingTask !== undefined;
    pendingTask = task;
    if (isScheduled) return;
    requestAnimationFrame(() =>
      setTimeout(() => {
        const latest = pendingTask;
        pendingTask = undefined;
        latest?.();
      }),
    );
  };
}
