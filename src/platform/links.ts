let launch: string | null | undefined;

/**
 * The link that started the client, or null. A restart before anybody asked keeps it; one that was
 * handed out does not come again.
 */
export function launchLink(): string | null {
  if (launch === undefined) {
    const page = new URL(location.href);
    launch = page.searchParams.get('link');
    page.searchParams.delete('link');
    history.replaceState(null, '', page);
  }
  return launch;
}

/**
 * Links that are opened while the client runs. The last one that came before anybody listened has
 * waited, also through a restart. The page's stand-in for another application's link is `#link=` and
 * the encoded address.
 */
export function onLinkOpened(listener: (link: string) => void) {
  function take() {
    const link = new URLSearchParams(location.hash.slice(1)).get('link');
    if (!link) return;
    history.replaceState(null, '', location.pathname + location.search);
    listener(link);
  }
  addEventListener('hashchange', take);
  take();
}

/**
 * Opens an address in the application that is in charge of it, such as the billing store for its own
 * pages. Rejects where nothing on the device opens it, and for addresses that carry a script.
 */
export async function openLink(address: string) {
  const { protocol } = new URL(address, 'https://localhost');
  if (['javascript:', 'data:'].includes(protocol)) {
    throw new Error(`Links with ${protocol} are never opened`);
  }
  const page = open(address);
  if (!page) throw new Error(`Nothing on this set opens ${address}`);
  // What was opened must not reach back into the client.
  page.opener = null;
}
