/** A mask that lets a list end softly above and below. */
export const fadingOut = (length: number) =>
  `linear-gradient(transparent, black ${length}px calc(100% - ${length}px), transparent)`;
