/*
 * Checks end to end what reaches the crash report endpoint of the demo service: the contents of
 * reports, the removal of secrets, errors from before init, uncaught errors, and cases where
 * nothing may be sent. Each test calls startClient, then lets errors happen around a call of init,
 * and reads the requests that the demo service has logged. Reports are sent asynchronously, so the
 * tests poll until the expected ones have arrived.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { environmentOf } from '../../../config/environment';
import { demoSettings } from '../../../demo/core/secrets';
import { demoForTest } from '../../../demo/testing';

beforeEach(() => {
  // Load crashReports and its dependencies afresh for each test, so that no client or waiting
  // error is carried over.
  vi.resetModules();
  // Remove Sentry's global state, which contains the breadcrumbs of the previous test.
  vi.stubGlobal('__SENTRY__', {});
});

const PATH = '/crash-reports/api/1/envelope/';
/** A PIN that is long enough not to occur in the ids of a report by chance. */
const PIN = '87654321';
/**
 * Has the three dotted parts of a JWT, so that it looks like the tokens that must not appear in a
 * report.
 */
const TOKEN = `${btoa('{"alg":"none"}')}.${btoa('{"sub":"viewer"}')}.c2ln`;

/**
 * Starts a client that was loaded from the demo service, and reads the crash reports that arrive there.
 */
async function startClient(settings: Record<string, string> = demoSettings()) {
  const { address, world } = await demoForTest();
  // Puts the token into the page's address, because a report contains that address and must lose
  // the query.
  vi.stubGlobal('location', new URL(`${address}/tv?link=${TOKEN}`));
  vi.doMock('../../../config/build', () => environmentOf(settings));
  const crashReports = await import('./crashReports');
  const reports = () =>
    world.log.requestsTo(PATH).map(({ body, status }) => {
      // An envelope has a line for its own header, a line for the item's header and then the item
      // itself, so the third line is the report.
      const [, , report] = String(body).split('\n');
      return { text: String(body), status, ...JSON.parse(report ?? '{}') };
    });
  return { ...crashReports, address, reports };
}

test('a report contains the error and the state of the client, but no secrets', async () => {
  const { init, sendError, setSentryUser, setOS, Sentry, address, reports } = await startClient();
  const { setStateReader } = await import('./extraSentryData');
  const { getApiKey } = await import('../identity');
  // The PIN appears as a field and inside a URL, since a check of field names alone would miss the
  // second.
  setStateReader(() => ({
    isAppVisible: true,
    routeName: 'Login',
    routeParams: { id: 7, pin: PIN, next: `/tv?pin=${PIN}` },
  }));
  const log = vi.spyOn(console, 'log').mockImplementation(() => {});
  init();
  setSentryUser('viewer');
  setOS();
  // Wait for a first report, so that Sentry is running before the steps whose breadcrumbs are
  // checked.
  sendError(new Error('Brings the reporter'));
  await expect.poll(reports).toHaveLength(1);

  Sentry.addBreadcrumb({ category: 'Tavik', message: `Signed in with pin ${PIN}`, level: 'info' });
  console.log('Authorization', TOKEN);
  expect(log).toHaveBeenCalledOnce();
  await fetch(`${address}/api/v2/content/home?pin=${PIN}`, {
    method: 'POST',
    headers: { Authorization: `Bearer ${TOKEN}`, 'x-api-key': getApiKey() },
    body: JSON.stringify({ pin: PIN }),
  });
  sendError(
    Object.assign(new TypeError(`Bearer ${TOKEN} is refused at ${address}/a?pin=${PIN}`), {
      pin: PIN,
    }),
  );
  // A reported value needn't be an Error: this one is a plain object, and it has the PIN inside a
  // JSON text.
  sendError({ messages: ['Refused'], token: TOKEN, body: JSON.stringify({ pin: PIN }) });
  await expect.poll(reports).toHaveLength(3);

  // Compare the last two reports in any order: either of them may arrive first.
  const last = reports().slice(1);
  const isRefused = ({ exception }: (typeof last)[number]) =>
    exception?.values[0].type === 'TypeError';
  const refused = last.find(isRefused);
  const record = last.find((report) => !isRefused(report));
  expect(refused).toMatchObject({
    status: 200,
    release: '2.7.0 (1fd7575)',
    environment: 'production',
    user: { id: 'viewer' },
    contexts: { os: { name: 'androidtv', version: '14' } },
    exception: { values: [{ type: 'TypeError', value: `Bearer **** is refused at ${address}/a` }] },
    extra: {
      isAppVisible: true,
      routeName: 'Login',
      routeParams: { id: 7, pin: '****', next: '/tv' },
      url: `${address}/tv`,
      fullVersion: '2.7.0 (1fd7575)',
      platformName: 'ANDROID_TV',
      buildType: 'PROD',
      deviceModel: 'Television',
      locale: 'en_US',
    },
  });
  // The lengths must match as well, so this also proves that the call of console.log above left no
  // breadcrumb.
  expect(refused?.breadcrumbs).toMatchObject([
    { category: 'sentry.event' },
    { category: 'Tavik', message: 'Signed in with pin ****' },
    { category: 'fetch', data: { method: 'POST', url: `${address}/api/v2/content/home` } },
  ]);
  expect(JSON.stringify(record?.extra)).toContain('Refused');
  const sent = reports()
    .map(({ text }) => text)
    .join();
  // Search the whole bodies, because the checks above cover only the fields they name.
  for (const secret of [PIN, TOKEN, getApiKey()]) expect(sent).not.toContain(secret);
});

test('errors and breadcrumbs from before `init` are reported afterwards', async () => {
  const { init, sendError, Sentry, reports } = await startClient();
  Sentry.addBreadcrumb({ category: 'Start', message: 'First', level: 'info' });
  sendError(new Error('Early'));
  init();
  await expect.poll(reports).toHaveLength(1);
  expect(reports()).toMatchObject([
    { exception: { values: [{ value: 'Early' }] }, breadcrumbs: [{ message: 'First' }] },
  ]);
});

test('uncaught errors are reported as unhandled', async () => {
  const eventTarget = new EventTarget();
  // Lets the test send global events itself: the listeners that the client registers end up on
  // eventTarget.
  vi.stubGlobal('addEventListener', eventTarget.addEventListener.bind(eventTarget));
  const { init, reports } = await startClient();
  init();
  const dispatch = (type: string, fields: object) =>
    eventTarget.dispatchEvent(Object.assign(new Event(type), fields));
  // An event without an error object isn't reported, so three events lead to two reports.
  dispatch('error', { error: null, message: 'A notice of the engine' });
  dispatch('error', { error: new Error('Thrown') });
  dispatch('unhandledrejection', { reason: new Error('Rejected') });
  await expect.poll(reports).toHaveLength(2);
  const exceptions = reports().map(({ exception }) => exception.values[0]);
  // Compare the reports in any order: each is sent in its own request, and either may arrive first.
  for (const value of ['Thrown', 'Rejected']) {
    expect(exceptions).toContainEqual(
      expect.objectContaining({ value, mechanism: expect.objectContaining({ handled: false }) }),
    );
  }
});

test('a report is sent even if the state or the locale cannot be read', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const { init, sendError, reports } = await startClient({ ...demoSettings(), UAT: 'yes' });
  const { setStateReader } = await import('./extraSentryData');
  const { Platform } = await import('../../platform/Platform');
  const fail = () => {
    throw new Error('Not yet');
  };
  setStateReader(fail);
  vi.spyOn(Platform, 'locale').mockImplementation(fail);
  init();
  sendError(new Error('Boom'));
  await vi.waitFor(() =>
    expect(reports()).toMatchObject([{ extra: { locale: 'unknown', buildType: 'UAT' } }]),
  );
});

test('errors caused by a missing response are not reported, however the browser words them', async () => {
  const { init, sendError, reports } = await startClient();
  init();
  // Is undefined at run time despite its type, so that reading parsedData throws the engine's own
  // TypeError.
  const answer = undefined as unknown as { parsedData: object };
  try {
    answer.parsedData;
  } catch (error) {
    sendError(error);
  }
  sendError(new TypeError("Cannot read property 'parsedData' of undefined"));
  // Has the same text but isn't a TypeError, so it must be reported, as the only one of the three
  // errors.
  sendError(new Error("Cannot read property 'parsedData' of undefined"));
  await expect.poll(reports).toHaveLength(1);
  expect(reports()[0]?.exception.values[0].type).toBe('Error');
});

test('a build without a DSN sends nothing', async () => {
  const { init, sendError, SENTRY_DSN } = await startClient({});
  // Spy only now, so that a request made during startClient wouldn't count.
  const send = vi.spyOn(globalThis, 'fetch');
  init();
  sendError(new Error('Boom'));
  // There is nothing to poll for when no request is expected, so give an unwanted one time to show
  // up.
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(SENTRY_DSN).toBe('');
  expect(send).not.toHaveBeenCalled();
});
