/** Milliseconds without any part of the video. */
const PATIENCE = 6000;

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

  function act() {
    const isSamePlace = Math.abs(place() - last) < 1;
    last = place();
    if (isSamePlace) giveUp();
    else loadAgain();
  }

  return {
    /** Also begins anew. */
    begin() {
      clearTimeout(timer);
      timer = setTimeout(act, PATIENCE);
    },
    end: () => clearTimeout(timer),
  };
}
