import { runInPage } from './runInPage';
import { openTestPage } from './testPage';

type Page = typeof import('./pages/partitions');

const pageOf = <Item>(items: Item[], lastSeen = '') => ({
  items,
  pagingResponse: { lastSeen, moreDataAvailable: Boolean(lastSeen) },
});
const optionsOf = (name: string, from: number, to: number) =>
  Array.from({ length: to - from }, (_, index) => ({
    value: `${name}${from + index}`,
    displayName: `${name} ${from + index}`,
    status: from + index === 0 ? 'SELECTED' : 'AVAILABLE',
  }));
const typeOf = (name: string, minOptions: number, maxOptions: number) => ({
  name,
  displayName: `Your ${name}`,
  mappingKey: `${name}-key`,
  minOptions,
  maxOptions,
  userCanChangePartitions: 'ALLOWED',
  options: pageOf(optionsOf(name, 0, 20), 'first'),
});

/**
 * Opens a page for tests of the choice of teams and a region; see pages/partitions.tsx. The viewer can
 * have up to three teams and one region, and has the first of each. The last ten teams are on a second
 * page of the service's response.
 */
export async function openPartitionsPage() {
  const device = await openTestPage();
  const { page } = device;
  const service = {
    status: 200,
    /** The bodies of the requests that change the selection. */
    changes: [] as unknown[],
    /** The paths of all other requests. */
    requests: [] as string[],
  };
  await page.route(/\/partition(?=[/?]|$)/, (route) => {
    const request = route.request();
    const { status } = service;
    if (request.method() === 'PUT') {
      service.changes.push(request.postDataJSON());
      return route.fulfill({ status, json: { authorisationToken: 'a.e30.c' } });
    }
    const { pathname } = new URL(request.url());
    service.requests.push(pathname);
    const isForOptions = pathname.endsWith('/options');
    const json = isForOptions
      ? pageOf(optionsOf('team', 20, 30))
      : pageOf([typeOf('team', 0, 3), typeOf('region', 1, 1)]);
    return route.fulfill({ status, json });
  });
  const testPage = await runInPage<Page>(page, `import('/test/pages/partitions.tsx')`);
  return {
    ...device,
    service,
    testPage,
    /** Moves the focus to an option, a type or a button, and presses it. */
    async choose(name: string) {
      await page.locator(`[data-focus-key=PARTITIONS-${name}]`).focus();
      await device.press('Enter');
    },
    /** Returns the options that are displayed as selected. */
    selectedOptions: () =>
      page.$$eval('[aria-label$=" selected"]', (options) =>
        options.map((option) => option.getAttribute('data-focus-key')?.split('-')[1]),
      ),
  };
}
