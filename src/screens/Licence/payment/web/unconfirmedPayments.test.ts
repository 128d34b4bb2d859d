import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { LicenceEntry } from '../../../../lib/store/licence/model';

const MINUTE = 60_000;
const texts = new Map<string, string>();
const setItem = vi.fn<(key: string, text: string) => void>();

/** Starts the client. It only knows what an earlier run has stored on the device. */
function start() {
  vi.useFakeTimers({ now: Date.now(), toFake: ['Date', 'performance'] });
  vi.resetModules();
  return import('./unconfirmedPayments');
}

const planOf = (id: number, family: number, type: 'SUBSCRIPTION' | 'PPV'): LicenceEntry => ({
  licence: { id, family, purchaseStrategy: { type } },
});
const cinema = planOf(1, 1, 'SUBSCRIPTION');

beforeEach(() => {
  texts.clear();
  setItem.mockImplementation((key, text) => void texts.set(key, text));
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => texts.get(key) ?? null,
    setItem,
    removeItem: (key: string) => void texts.delete(key),
  });
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

test.each([
  ['the same plan', cinema, cinema, 'robin', 1],
  ['another subscription of the family', cinema, planOf(2, 1, 'SUBSCRIPTION'), 'robin', 1],
  ['a live event of the family', cinema, planOf(3, 1, 'PPV'), 'robin', 0],
  ['another live event of the family', planOf(3, 1, 'PPV'), planOf(4, 1, 'PPV'), 'robin', 0],
  ['a subscription without a family', cinema, planOf(5, -1, 'SUBSCRIPTION'), 'robin', 0],
  ['the same plan for another account', cinema, cinema, 'nadia', 0],
])('after a payment, the client finds it for %s: %#', async (_, paid, chosen, account, count) => {
  const { storePayment } = await start();
  await storePayment('robin', paid);
  await storePayment('nadia', planOf(6, 3, 'SUBSCRIPTION'));
  const { findUnconfirmedPayments } = await start();
  expect(await findUnconfirmedPayments(account, chosen)).toHaveLength(count);
});

test.each([
  ['', 0, false],
  [' even if the clock was put back', -120, false],
  [' of a new run if the clock was put back during a power cut', -120, true],
])('a payment counts as unconfirmed for 30 minutes%s', async (_, shift, hasRestarted) => {
  let client = await start();
  vi.advanceTimersByTime(50 * MINUTE);
  await client.storePayment('robin', cinema);
  vi.setSystemTime(Date.now() + shift * MINUTE);
  if (hasRestarted) client = await start();
  vi.advanceTimersByTime(29 * MINUTE);
  expect(await client.findUnconfirmedPayments('robin', cinema)).toHaveLength(1);
  vi.advanceTimersByTime(MINUTE);
  expect(await client.findUnconfirmedPayments('robin', cinema)).toEqual([]);
});

test('payments are remembered until the client is closed if the device is full', async () => {
  const { storePayment, findUnconfirmedPayments, removePayment } = await start();
  await storePayment('robin', cinema);
  setItem.mockImplementation(() => {
    throw new Error('The device is full');
  });
  const event = planOf(3, 1, 'PPV');
  expect(await storePayment('robin', event)).toBe(true);
  expect(await findUnconfirmedPayments('robin', event)).toHaveLength(1);
  expect(await findUnconfirmedPayments('robin', cinema)).toHaveLength(1);
  await removePayment('robin', event);
  expect(await findUnconfirmedPayments('robin', event)).toEqual([]);
});

test('of several payments at the same time, those for the same plan are only stored once', async () => {
  const { storePayment, findUnconfirmedPayments, removePayment } = await start();
  const event = planOf(3, 1, 'PPV');
  await storePayment('robin', event);
  const results = [cinema, cinema, planOf(2, 1, 'SUBSCRIPTION'), planOf(4, 1, 'PPV')].map((plan) =>
    storePayment('robin', plan),
  );
  await removePayment('robin', event);
  expect(await Promise.all(results)).toEqual([true, false, false, true]);
  expect(await findUnconfirmedPayments('robin', cinema)).toHaveLength(1);
  expect(await findUnconfirmedPayments('robin', event)).toEqual([]);
});

test.each(['[{"licence":', 'null', '{}', '[null]', '[{}]'])(
  'damaged data does not prevent a payment: %s',
  async (text) => {
    texts.set('cardPayments/robin', text);
    const { storePayment, findUnconfirmedPayments } = await start();
    await storePayment('robin', cinema);
    expect(await findUnconfirmedPayments('robin', cinema)).toHaveLength(1);
  },
);
