/** Milliseconds without any part of the video until it is loaded again, and until it is given up. */
const FIRST = 6000;
const LAST = 20_000;

interface Options {
  /** Where the video stands, in seconds. */
  place(): number;
  loadAgain(): void;
  giveUp(): void;
}

/** What is done about a video that has stopped: it is loaded again, but only once at each place. */
export function patienceWith({ place, loadAgain, giveUp }: Options) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let last = Number.NEGATIVE_INFINITY;

  function tryAgain() {
    last = place();
    loadAgain();
  }

  return {
    /** Also begins anew. */
    begin() {
      clearTimeout(timer);
      const isSamePlace = Math.abs(place() - last) < 1;
      timer = isSamePlace ? setTimeout(giveUp, LAST) : setTimeout(tryAgain, FIRST);
    },
    end: () => clearTimeout(timer),
  };
}
