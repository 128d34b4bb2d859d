/*
 * Runs the watchlist routes against a demo service, from the lists an account starts with to the
 * requests that are refused. Each test gets its client from `demoForTest` and reads the ids of
 * watchlists from responses, because they are random. Within a test the order of calls matters:
 * later expectations count on what earlier requests left in the lists.
 */
import { expect, test } from 'vitest';
import { films, series } from '../catalogue/titles';
import { demoForTest } from '../testing';

async function clientOfViewer() {
  const client = await demoForTest();
  await client.signInAsGuest();
  return client;
}

const idsOf = (content: { id: number }[]) => content.map(({ id }) => id);

test('a demo account has its own watchlist and a shared one', async () => {
  const client = await demoForTest();
  await client.signIn();
  const { body } = await client.get('v3/user/watchlist?rpp=25');
  expect(body.pagingInfo.moreDataAvailable).toBe(false);
  // The account's own list comes first, because `createInitialWatchlists` puts those of the friend
  // behind it.
  expect(body.watchlists.map(({ ownership }: { ownership: string }) => ownership)).toEqual([
    'OWNED',
    'SHARED',
  ]);

  const { watchlistExternalId: id, ownerExternalId: owner, name } = body.watchlists[1];
  // The id alone works because the shared list is among the viewer's lists. With the owner's id,
  // the service searches the owner's lists instead.
  for (const path of [id, `${id}/${owner}/`]) {
    const detail = await client.get(`v4/user/watchlist/${path}?rpp=25`);
    expect(detail.body).toMatchObject({ name, ownership: 'SHARED', ownerExternalId: owner });
    expect(detail.body.content.length).toBeGreaterThan(0);
  }
  // The list is found before its owner is compared, hence 403 and not 404.
  const change = await client.put(`v3/user/watchlist/${id}`, { body: { name: 'Mine now' } });
  expect(change.status).toBe(403);
});

test('watchlists can be created, changed and deleted', async () => {
  const client = await clientOfViewer();
  const created = await client.post('v3/user/watchlist', { body: { name: 'Rainy days' } });
  const { id } = created.body;
  const address = `v4/user/watchlist/${id}`;
  const [film, other] = films.map((one) => String(one.id));
  const show = String(series[0]?.id);
  const content = [
    { contentType: 'VOD', id: film },
    { contentType: 'VOD_SERIES', id: show },
    { contentType: 'VOD', id: other },
  ];
  expect((await client.post(`${address}/content`, { body: { content } })).status).toBe(204);

  // Sends only the series again. Its kind and id are in the list already.
  const again = await client.post(`${address}/content`, { body: { content: content.slice(1, 2) } });
  expect(again.status).toBe(409);
  expect(again.body).toEqual({
    status: 409,
    messages: [expect.any(String)],
    watchlistExternalId: id,
  });

  const first = await client.get(`${address}?rpp=2`);
  const rest = await client.get(`${address}?rpp=2&lastSeen=${first.body.pagingInfo.lastSeen}`);
  expect(idsOf([...first.body.content, ...rest.body.content]).map(String)).toEqual([
    film,
    show,
    other,
  ]);
  // Thumbnails come from the whole list, up to four, so a page of two titles still has three.
  expect(first.body.thumbnails).toHaveLength(3);
  expect(rest.body.pagingInfo.moreDataAvailable).toBe(false);
  // Version 3 leaves out the series, so two of the three titles remain.
  expect(idsOf((await client.get(`v3/user/watchlist/${id}?rpp=25`)).body.content)).toHaveLength(2);

  // The list becomes show, film, other: named titles move to the front and the rest follow.
  // Deleting the film then leaves show and other.
  const moved = { content: [content[1], content[0]] };
  expect((await client.post(`${address}?lastSeen=1`, { body: moved })).status).toBe(204);
  await client.delete(`${address}/content/VOD/${film}`);
  expect(idsOf((await client.get(address)).body.content).map(String)).toEqual([show, other]);

  await client.put(`v3/user/watchlist/${id}`, { body: { name: 'Sunny days' } });
  const { name, ownerExternalId } = (await client.get(address)).body;
  expect(name).toBe('Sunny days');
  expect((await client.delete(`v3/user/watchlist/${ownerExternalId}/${id}`)).status).toBe(204);
  expect((await client.get(address)).status).toBe(404);
});

test('viewers can save a shared watchlist until its owner deletes it', async () => {
  const client = await clientOfViewer();
  const viewer = await client.signInAsGuest();
  // The latest sign-in counts, so the owner sends all requests up to the next `signInWith`.
  const owner = await client.signInAsGuest();
  const { id } = (await client.post('v3/user/watchlist', { body: { name: 'For you' } })).body;
  const address = `v3/user/watchlist/${id}`;
  const videos = films.slice(0, 2).map((film) => film.id);
  await client.post(`${address}/vods`, { body: { content: videos } });
  const { ownerExternalId } = (await client.get(address)).body;
  const addressForOthers = `v3/user/watchlist/${ownerExternalId}/${id}`;

  client.signInWith(viewer.authorisationToken);
  // Until the viewer saves the list, its id alone finds nothing, because that lookup covers just
  // the viewer's own array.
  expect((await client.get(address)).status).toBe(404);
  expect((await client.post(`${addressForOthers}/save`)).status).toBe(204);
  expect((await client.get(address)).body.ownership).toBe('SHARED');
  const { body: near } = await client.get(`${addressForOthers}/adjacentTo/${videos[1]}?size=5`);
  expect(idsOf(near.precedingVods)).toEqual(videos.slice(0, 1));
  expect(near.followingVods).toEqual([]);

  client.signInWith(owner.authorisationToken);
  // Saving put the same list into the viewer's array, and deletion by the owner removes it there
  // too.
  await client.delete(addressForOthers);
  client.signInWith(viewer.authorisationToken);
  expect((await client.get(address)).status).toBe(404);
});

// `ID` in a path becomes the id of a new, empty watchlist. The order with a missing title fails
// because one named title can't match a length of 0.
test.each([
  ['a name of blanks', 'post', '', { name: ' ' }, 400],
  ['a title that does not exist', 'post', '/ID/vods', { content: [0] }, 404],
  ['a type that no watchlist takes', 'post', '/ID/vods', { content: [{ id: '1' }] }, 400],
  [
    'an order with a title that is missing in the watchlist',
    'post',
    '/ID',
    { content: [films.at(-1)?.id] },
    400,
  ],
  ['an invalid cursor', 'get', '/ID?lastSeen=undefined', undefined, 400],
  ['an unknown watchlist', 'get', '/0', undefined, 404],
] as const)('%s is rejected', async (_, method, path, body, status) => {
  const client = await clientOfViewer();
  const { id } = (await client.post('v3/user/watchlist', { body: { name: 'New' } })).body;
  const address = `v3/user/watchlist${path.replace('ID', id)}`;
  expect((await client[method](address, { body })).status).toBe(status);
});
