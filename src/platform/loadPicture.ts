const ratios = new Map<string, number>();

/** The width for a height of 1 of a picture that has been loaded before. */
export const ratioOfLoaded = (source: string) => ratios.get(source);

/** Loads a picture so that it can be drawn at once; tells its width for a height of 1. */
export async function loadPicture(source: string): Promise<number> {
  const picture = new Image();
  picture.src = source;
  await picture.decode();
  const ratio = picture.naturalWidth / picture.naturalHeight;
  ratios.set(source, ratio);
  return ratio;
}
