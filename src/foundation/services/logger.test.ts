/*
 * Runs the logger against the demo service and compares what arrives there. `startClient` sets up
 * the address and the build settings, imports the modules afresh and returns `records`, which
 * reads the requests that the demo world has logged. The first two tests follow that path from end
 * to end. The later ones give a logger a stubbed driver or call `getParams` directly.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { environmentOf } from '../../../config/environment';
import { demoSettings } from '../../../demo/core/secrets';
import { demoForTest } from '../../../demo/testing';
import type { LogMessage } from './RemoteLogger';

beforeEach(() => {
  // Without this, the imports in `startClient` would return the modules of the previous test, with
  // its settings.
  vi.resetModules();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});

/** Starts a client whose logger sends its messages to the demo service. */
async function startClient() {
  const { address, world } = await demoForTest();
  vi.stubGlobal('location', new URL(address));
  // Must come before the imports below: `$logger` is created while its module is evaluated, and
  // `doMock` affects only later imports.
  vi.doMock('../../../config/build', () => environmentOf(demoSettings()));
  const { $logger, Logger } = await import('./logger');
  const { $storage } = await import('../storage');
  return { $logger, Logger, $storage, address, records: () => world.log.requestsTo('/logging') };
}

const claims = { ip: '10.0.0.1', loc: 'IE', sub: 'viewer' };
const token = `e30.${btoa(JSON.stringify(claims))}.signature`;

const configuration = {
  environment: 'production',
  realm: 'ktx.corvane',
  version: '2.7.0 (1fd7575)',
  apiKey: 'abcdefgh',
  appName: 'TV',
};

// The token must be hidden in the text and, by its field name, in the JSON of the stack trace,
// while the code 7 stays readable.
test('a record contains the message, the viewer and the version of the client', async () => {
  const { $logger, $storage, records } = await startClient();
  const { apiKey } = (await import('../../../demo/core/secrets')).demoSecrets();
  await $storage.set('authToken', token);
  await $logger.logMessage({
    message: `The shop refused ${token}`,
    level: 'ERROR',
    stackTrace: JSON.stringify({ error: { code: 7, purchaseToken: 'a secret' } }),
  });
  const [{ body, status } = {}] = records();
  expect(status).toBe(204);
  expect(typeof body === 'string' ? JSON.parse(body) : body).toEqual({
    message: 'The shop refused ****',
    level: 'ERROR',
    rh: '10.0.0.1',
    loc: 'IE',
    usr: 'viewer',
    stack_trace: '{"error":{"code":7,"purchaseToken":"****"}}',
    env: 'production',
    rl: 'ktx.corvane',
    v: '2.7.0 (1fd7575)',
    ak: `${apiKey.slice(0, 4)}****`,
    serviceType: 'TV',
    project: 'KTX',
  });
});

test('a message is sent without the viewer if the session cannot be read', async () => {
  const { Logger, records } = await startClient();
  const getDecodedToken = () => Promise.reject(new Error('The storage is gone'));
  const logger = new Logger({ ...configuration, useGET: true }, { getDecodedToken });
  await logger.logMessage({ message: 'One & two', level: 'INFO' });
  const [{ method, query, status } = {}] = records();
  expect({ method, status }).toEqual({ method: 'GET', status: 204 });
  // An unescaped `&` would end the field after "One ".
  expect(query).toMatchObject({ message: 'One & two', ak: 'abcd****' });
  expect(query).not.toHaveProperty('usr');
});

test.each([
  ['a message without a level', { message: 'Boom' }, 'Invalid message'],
  ['a message that cannot be sent', { message: 'Boom', level: 'WARN' }, 'offline'],
])('%s causes a warning', async (_, message, text) => {
  const { Logger } = await startClient();
  const onError = vi.fn();
  const driver = vi.fn().mockRejectedValue(new Error('offline'));
  const api = 'https://logs.test/prod';
  const getDecodedToken = async () => ({});
  const logger = new Logger({ ...configuration, api, driver, onError }, { getDecodedToken });
  // Resolves although the driver rejects: the failure goes to `onError` and the console, not to
  // the caller.
  await logger.logMessage(message as LogMessage);
  const record = expect.objectContaining({ message: 'Boom', project: 'KTX' });
  expect(onError).toHaveBeenCalledExactlyOnceWith(text, record);
  expect(console.warn).toHaveBeenCalledWith(`Couldn't log message to "${api}".`, record, text);
  // A message without a level is turned down before the driver is called.
  expect(driver).toHaveBeenCalledTimes(text === 'offline' ? 1 : 0);
});

test('the URL contains only fields with a value', async () => {
  const { $logger } = await startClient();
  // Zero must survive, so the filter can't simply drop falsy values.
  const record = { a: 'x y', b: undefined, c: null, d: () => {}, e: 0 };
  expect($logger.getParams(record)).toBe('?a=x%20y&e=0');
  expect($logger.getParams({ b: undefined })).toBe('');
});
