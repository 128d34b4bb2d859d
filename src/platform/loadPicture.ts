/** Loads a picture so that it can be drawn at once; tells its width for a height of 1. */
export async function loadPicture(source: string): Promise<number> {
  const picture = new Image();
  picture.src = source;
  await picture.decode();
  return picture.naturalWidth / picture.naturalHeight;
}
