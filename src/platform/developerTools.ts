/**
 * Returns the function that connects the Redux store to the browser's developer tools, if they are
 * installed. Production builds don't connect it, since actions contain PINs and tokens.
 */
export function developerToolsCompose<Compose>(): Compose | undefined {
  if (process.env.NODE_ENV === 'production') return undefined;
  const { __REDUX_DEVTOOLS_EXTENSION_COMPOSE__: compose } = globalThis as {
    __REDUX_DEVTOOLS_EXTENSION_COMPOSE__?: Compose;
  };
  return compose;
}

/** Whether the page with all icons and cards was requested, by "?gallery" in the address. */
export const isGalleryWanted = () => new URL(location.href).searchParams.has('gallery');
