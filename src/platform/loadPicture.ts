const ratios = new Map<string, number>();

/**
 * Returns the width of a picture divided by its height, or undefined if the picture hasn't been loaded
 * yet.
 */
export const ratioOfLoaded = (source: string) => ratios.get(source);

/**
 * Loads and decodes a picture, so that it can be rendered immediately. Returns its width divided by its
 * height.
 */
export async function loadPicture(source: string): Promise<number> {
  const picture = new Image();
  picture.src = source;
  await picture.decode();
  const ratio = picture.naturalWidth / picture.naturalHeight;
  ratios.set(source, ratio);
  return ratio;
}
