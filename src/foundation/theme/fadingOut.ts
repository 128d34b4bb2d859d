/** Returns a CSS mask that fades out a list at its top and bottom, each over this length in pixels. */
export const fadingOut = (length: number) =>
  `linear-gradient(transparent, black ${length}px calc(100% - ${length}px), transparent)`;
