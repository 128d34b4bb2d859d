import { installKeySystems } from './keySystems';
import type { Package } from './pages/webPlayer';
import { runInPage } from './runInPage';
import { openWebPlayer } from './webPlayer';

type TestPage = typeof import('./pages/protectedFilm');

/** Opens the web player for the demo's encrypted film, in a browser that supports these key systems. */
export async function openProtectedFilm(handler: Package, ...keySystems: string[]) {
  const device = await openWebPlayer([handler]);
  const { streamUrl, demo, page, player } = device;
  await installKeySystems(page, ...keySystems);
  const testPage = await runInPage<TestPage>(page, `import('/test/pages/protectedFilm.ts')`);
  const url = streamUrl('protected', 'dash');
  const [, stream, ticket] = /dash\/(\w+\/\w+)\/([^/]+)/.exec(url) ?? [];
  const licences = `/media/licence/${stream}`;
  return {
    ...device,
    /** Loads the film. Returns the message of the error, or undefined if the film was loaded. */
    loadFilm: (request = {}) =>
      player.evaluate((player, [testPage, ...args]) => testPage.load(player, ...args), [
        testPage,
        url,
        `Bearer ${ticket}`,
        demo.address + licences,
        request,
      ] as const),
    /** Makes the licence server reject, delay or drop requests. */
    addLicenceFault: (fault: object) => demo.world.faults.add({ path: licences, ...fault }),
    /** Omits keys from licences, or rejects a key system; see `/control/licences` of the demo service. */
    configureLicences: (settings: object) =>
      fetch(`${demo.address}/control/licences`, {
        method: 'POST',
        headers: { 'Content-Type': 'application/json' },
        body: JSON.stringify(settings),
      }),
    /** Returns the header `x-drm-info` of each licence request: its key system and key ids. */
    getLicenceRequests: () =>
      demo.world.log
        .requestsTo(licences)
        .flatMap(({ headers }) => headers['x-drm-info'] ?? [])
        .map((info) => JSON.parse(Buffer.from(String(info), 'base64').toString())),
  };
}
