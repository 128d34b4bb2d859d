/** The address under which the image service has a logo of this height. */
export const getLogoUrl = (url: string, height: number): string =>
  url.replace('/original/', `/AUTOx${Math.floor(height)}/`);
