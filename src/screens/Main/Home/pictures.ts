/** The address of a picture in the size that it will have on the screen. */
export const pictureSized = (url: string, width: number | 'AUTO', height: number) =>
  url.replace(
    '/original/',
    `/${width === 'AUTO' ? width : Math.round(width)}x${Math.round(height)}/`,
  );
