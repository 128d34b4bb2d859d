/**
 * A place for work that may wait until the frame of a key press is on the screen. It holds one
 * task: a newer one takes the place of one that has not begun.
 */
export function afterFrame() {
  let waiting: (() => void) | undefined;
  return (task: () => void) => {
    const isAsked = waiting !== undefined;
    waiting = task;
    if (isAsked) return;
    requestAnimationFrame(() =>
      setTimeout(() => {
        const latest = waiting;
        waiting = undefined;
        latest?.();
      }),
    );
  };
}
