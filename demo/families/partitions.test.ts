/*
 * Checks the endpoints for the viewer's choices against a demo that signInWithPartitions starts
 * and signs in to. Its helpers share that one client, so a test can change the choices with a PUT
 * request and then read them back from the list. The choices are also followed into the session
 * token, which choiceIn decodes, and into the order of a row on Home. Changes that are refused
 * have to leave the whole list as it was.
 */
import { jwtDecode } from 'jwt-decode';
import { expect, test } from 'vitest';
import { demoForTest } from '../testing';

interface Option {
  value: string;
  status: string;
  selectionLogoUri?: string;
}

async function signInWithPartitions() {
  const client = await demoForTest();
  const { refreshToken } = await client.signIn();
  const list = async () => (await client.get('v4/partition')).body.items;
  return {
    client,
    refreshToken,
    list,
    change: (add: object, remove: object = {}) =>
      client.put('v4/partition', {
        body: { partitionDataToAdd: add, partitionDataToDelete: remove },
      }),
    /** Returns the chosen options on the first page of a partition. */
    chosen: async (key: string) => {
      const items = await list();
      const { options } = items.find(
        ({ mappingKey }: { mappingKey: string }) => mappingKey === key,
      );
      const isChosen = ({ status }: Option) => status === 'SELECTED';
      return options.items.filter(isChosen).map(({ value }: Option) => value);
    },
  };
}

const choiceIn = (token: string) => jwtDecode<{ rpd: { clb: string[] } }>(token).rpd.clb;

test('options are sent in pages, and teams have crests', async () => {
  const { client, list } = await signInWithPartitions();
  const [{ name, options }] = await list();
  expect(options.items).toHaveLength(20);
  const { lastSeen } = options.pagingResponse;
  const { body } = await client.get(`v4/partition/${name}/options`, {
    query: { lastSeen, rpp: '20' },
  });
  // The first page has 20 options and this one has at most 20, so this holds only for a partition
  // with up to 40 options.
  expect(body.pagingResponse.moreDataAvailable).toBe(false);
  const all: Option[] = [...options.items, ...body.items];
  // An option that was on both pages would make the set smaller than the list.
  expect(new Set(all.map(({ value }) => value)).size).toBe(all.length);
  const crest = await client.get(all.at(-1)?.selectionLogoUri ?? '');
  expect(crest.response.headers.get('content-type')).toBe('image/png');
});

test('the session token has the chosen teams, whose matches come first on Home', async () => {
  const { client, refreshToken, change, chosen } = await signInWithPartitions();
  const { body } = await change({ team: ['ironford', 'brannock'] }, { team: [] });
  expect(choiceIn(body.authorisationToken)).toEqual(expect.arrayContaining(['ironford']));
  await change({}, { team: ['brannock'] });
  expect(await chosen('team')).toEqual(['ironford']);

  // The refresh token was issued before the changes, so the choices in the renewed token have to
  // come from the account.
  const renewed = await client.post('/token/refresh', { body: { refreshToken } });
  const { authorisationToken } = renewed.body;
  expect(choiceIn(authorisationToken)).toContain('ironford');
  expect(choiceIn(authorisationToken)).not.toContain('brannock');

  client.signInWith(authorisationToken);
  const row = await client.get('v4/content/home/bucket/home-upcoming');
  expect(row.body.contentList[0].title).toMatch(/Ironford( |$)/);
});

test.each([
  ['more options than allowed', 409, { region: ['the-north'] }, {}],
  ['fewer options than required', 409, {}, { region: ['sable-coast'] }],
  ['an option that cannot be changed', 403, { country: ['corran'] }, { country: ['veldermark'] }],
  ['an unknown option', 400, { team: ['nobody'] }, {}],
  ['an unknown partition', 400, { colour: ['blue'] }, {}],
])('%s is rejected and changes nothing', async (_, status, add, remove) => {
  const { change, list } = await signInWithPartitions();
  const before = await list();
  // A valid choice is sent together with the refused one, to show that a change isn't stored in
  // part. For the unknown option, the spread replaces the whole `team` list, so `nobody` is sent
  // without `ironford`.
  expect((await change({ team: ['ironford'], ...add }, remove)).status).toBe(status);
  expect(await list()).toEqual(before);
});

test('guests have no partitions', async () => {
  const { client } = await signInWithPartitions();
  await client.signInAsGuest();
  expect((await client.get('v4/partition')).status).toBe(403);
});
