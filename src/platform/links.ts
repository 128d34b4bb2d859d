let startLink: string | null | undefined;

/**
 * Returns the link that started the client, or null. The first call removes the link from the page's
 * address, so that the link isn't opened again after a restart.
 */
export function launchLink(): string | null {
  if (startLink === undefined) {
    const page = new URL(location.href);
    startLink = page.searchParams.get('link');
    page.searchParams.delete('link');
    history.replaceState(null, '', page);
  }
  return startLink;
}

/**
 * Calls the listener with each link that is opened while the client runs. To open a link in a browser,
 * add `#link=` and the encoded link to the page's address.
 */
export function onLinkOpened(listener: (link: string) => void) {
  function readLink() {
    const link = new URLSearchParams(location.hash.slice(1)).get('link');
    if (!link) return;
    history.replaceState(null, '', location.pathname + location.search);
    listener(link);
  }
  addEventListener('hashchange', readLink);
  // Also read a link that was opened before this call.
  readLink();
}

/**
 * Opens an address in the application that handles it, for example a page of the billing store. Rejects
 * if no application on the device opens the address, or if the address would run a script.
 */
export async function openLink(address: string) {
  const { protocol } = new URL(address, 'https://localhost');
  if (['javascript:', 'data:'].includes(protocol)) {
    throw new Error(`Links with ${protocol} aren't opened, since they may run scripts`);
  }
  const page = open(address);
  if (!page) throw new Error(`No application on this device opens ${address}`);
  // Prevent the opened page from controlling the client's page.
  page.opener = null;
}
