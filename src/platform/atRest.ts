/** How long no key was pressed when the viewer is at rest, in milliseconds. */
const REST = 200;

let lastKey = Number.NEGATIVE_INFINITY;

/** To be told of each key. */
export function noteKey() {
  lastKey = performance.now();
}

/**
 * A place for work that waits until the viewer does: on a slow set it would hold up the next key. It
 * holds one task, which a newer one or none takes the place of.
 */
export function atRest() {
  let timer: ReturnType<typeof setTimeout> | undefined;
  return (task?: () => void) => {
    clearTimeout(timer);
    if (!task) return;
    const wait = () => {
      const left = lastKey + REST - performance.now();
      if (left > 0) timer = setTimeout(wait, left);
      else task();
    };
    timer = setTimeout(wait, 0);
  };
}

/** Long enough for the first screen. */
const START = 10_000;

/** For work at the start that must not hold up what the viewer sees first. */
export const afterStart = (task: () => void) => {
  setTimeout(() => atRest()(task), START);
};
