import { expect, test } from 'vitest';
import { plans } from '../catalogue/plans';
import { demoSignIn } from '../people/accounts';
import { demoForTest } from '../testing';

interface Entry {
  licence: { id: number; name: string; description: string; androidIAPCodes: string[] };
  licenceStatus: { status: string };
  paymentProviderInfo: { type: string } | null;
}

const { withPlan } = demoSignIn();

/** What the service says of each plan: its status, and who collects the money. */
async function statusesOf(client: Awaited<ReturnType<typeof demoForTest>>) {
  const entries: Entry[] = (await client.get('/licence')).body;
  return Object.fromEntries(
    entries.map(({ licence, licenceStatus, paymentProviderInfo }) => [
      licence.name,
      [licenceStatus.status, paymentProviderInfo?.type].filter(Boolean).join(' '),
    ]),
  );
}

test('the list says what an account has, and offers the rest', async () => {
  const client = await demoForTest();
  await client.signIn(withPlan.email);
  expect(await statusesOf(client)).toEqual({
    Corvane: 'ACTIVE',
    Cinema: 'ACTIVE STRIPE',
    'Cinema Plus': 'INACTIVE',
    Arena: 'INACTIVE',
    'Arena Year': 'INACTIVE',
    'Fight Night Pass': 'INACTIVE',
  });
});

test('plans are read in the language of the viewer, and stay the same products', async () => {
  const client = await demoForTest();
  await client.signIn();
  const passIn = async (language: string) => {
    const headers = { 'Accept-Language': language };
    const entries: Entry[] = (await client.get('/licence', { headers })).body;
    return entries.find(({ licence }) => licence.id === plans.fightNight.id)?.licence;
  };
  const [english, german] = await Promise.all(['en-US', 'de-DE'].map(passIn));
  expect(german?.name).toBe('Fight-Night-Pass');
  expect(german?.description).not.toBe(english?.description);
  expect(german?.androidIAPCodes).toEqual(english?.androidIAPCodes);
});
