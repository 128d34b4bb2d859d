/**
 * What composes the store with the browser's developer tools, where they are installed. Only a
 * client that is being developed shows them its store: actions carry PINs and tokens.
 */
export function developerToolsCompose<Compose>(): Compose | undefined {
  if (process.env.NODE_ENV === 'production') return undefined;
  const { __REDUX_DEVTOOLS_EXTENSION_COMPOSE__: compose } = globalThis as {
    __REDUX_DEVTOOLS_EXTENSION_COMPOSE__?: Compose;
  };
  return compose;
}

/** Whether the address asks for the page of all icons and cards, with "?gallery". */
export const isGalleryWanted = () => new URL(location.href).searchParams.has('gallery');
