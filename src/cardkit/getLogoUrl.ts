/** Returns the URL of a logo that the image service scales to this height. */
export const getLogoUrl = (url: string, height: number): string =>
  url.replace('/original/', `/AUTOx${Math.floor(height)}/`);
