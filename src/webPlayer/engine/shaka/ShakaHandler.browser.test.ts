import { expect, test } from 'vitest';
import { giveKeySystems, PLAYREADY, WIDEVINE } from '../../../../test/keySystem';
import { withTelevision } from '../../../../test/television';
import { openWebPlayer } from '../../../../test/webPlayer';

withTelevision();

const open = async () => {
  const set = await openWebPlayer([['shaka/addShakaHandlerAsync', 'addShakaHandlerAsync']]);
  set.page.on('console', (m) => console.log(m.type(), m.text()));
  return set;
};
const protectedFilm = (set: Awaited<ReturnType<typeof open>>) => {
  const url = set.address('protected', 'dash');
  const [, , , , , kind, id, ticket] = url.split('/');
  const options = (system: string) => ({
    licenseServerUrl: `${set.demo.address}/media/licence/${kind}/${id}`,
    headers: {
      Authorization: `Bearer ${ticket}`,
      'X-DRM-INFO': Buffer.from(JSON.stringify({ system })).toString('base64'),
    },
  });
  return { source: { url, drm: { widevine: options(WIDEVINE), playReady: options(PLAYREADY) } } };
};
const log = (set: any) => set.demo.world.log.on('/media/licence');

const wish = (set: any, wishes: object) =>
  fetch(`${set.demo.address}/control/licences`, {
    method: 'POST',
    body: JSON.stringify(wishes),
    headers: { 'Content-Type': 'application/json' },
  });
const summary = async (set: any) => {
  const types = await set.types();
  return [
    types.join(' ').replace(/( TIME_UPDATE)+/g, ' T*'),
    JSON.stringify(await set.toldOf('ERROR')),
    await set.position(),
  ];
};

const spy = (set: any) =>
  set.player.evaluate((p: any) =>
    p.on('HANDLER_CREATED', ({ handler }: any) => {
      const e = handler.getEngine();
      for (const t of [
        'manifestparsed',
        'trackschanged',
        'error',
        'keystatuschanged',
        'streaming',
        'variantchanged',
        'adaptation',
      ])
        e.addEventListener(t, (x: any) =>
          console.log(
            t,
            e.keySystem(),
            e
              .getVariantTracks()
              .map((v: any) => [v.id, v.active, v.videoId, v.audioId, v.height, v.bandwidth].join())
              .join(' '),
            x.detail?.severity,
            x.detail?.code,
            x.detail?.data?.[0]?.code,
            JSON.stringify(e.getKeyStatuses()),
          ),
        );
    }),
  );

test.each([
  [/m4s/, 404, 'film', 0],
  [/m4s/, 0, 'live', 0],
  [/m4s/, 0, 'film', 6000],
])(
  'fault %s %s',
  async (path, status, place, after) => {
    const set = await open();
    let t = Date.now();
    let asked: number[] = [];
    const fail = () =>
      set.page.route(path, (route) => {
        asked.push(Date.now() - t);
        return status ? route.fulfill({ status }) : route.abort();
      });
    if (!after) await fail();
    await set.player.evaluate((p: any) => {
      p.on('ERROR', (e: any) => console.log('ERROR', performance.now(), JSON.stringify(e)));
      p.on('HANDLER_CREATED', ({ handler }: any) => {
        handler
          .getEngine()
          .addEventListener('error', (e: any) =>
            console.log(
              'error',
              performance.now(),
              e.detail.severity,
              e.detail.code,
              e.detail.data[0],
            ),
          );
      });
    });
    console.log(
      'F',
      path,
      status,
      place,
      await set.load(set.address(place as any, 'dash')),
      Date.now() - t,
    );
    if (after) {
      await set.page.waitForTimeout(after);
      t = Date.now();
      await fail();
      await set.player.evaluate((p: any) => p.seekTo(600));
    }
    await expect
      .poll(async () => (await set.toldOf('ERROR')).length, { timeout: 25000 })
      .toBe(1)
      .catch(() => console.log('no error'));
    console.log(Date.now() - t, ...(await summary(set)), asked.join());
    for (const i of [1, 2, 3]) {
      asked = [];
      await set.page.waitForTimeout(3000);
      console.log('still asking', asked.length);
    }
  },
  60000,
);
