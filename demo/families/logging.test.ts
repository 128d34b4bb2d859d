/*
 * Checks which log records and crash reports the demo accepts. Each case sends its data and then
 * looks into the demo's log of requests, which must contain the body and the status even if the
 * request was rejected.
 */
import { expect, test } from 'vitest';
import { environmentOf } from '../../config/environment';
import { demoSettings } from '../core/secrets';
import { demoForTest } from '../testing';

const record = {
  message: 'The shop did not answer',
  level: 'ERROR',
  env: 'production',
  rl: 'ktx.corvane',
  v: '2.7.0 (1fd7575)',
  ak: 'ab12****',
  serviceType: 'TV',
  project: 'KTX',
};

test.each([
  ['a complete log record is accepted', {}, 204],
  ['a record without a message is rejected', { message: '' }, 400],
  ['a record with an unknown level is rejected', { level: 'LOUD' }, 400],
  ['a record with the whole API key is rejected', { ak: 'ab12cd34' }, 400],
])('%s', async (_, changes, status) => {
  const demo = await demoForTest();
  const body = { ...record, ...changes };
  // The same record is sent as JSON and as query parameters, and both forms must be judged alike.
  expect((await demo.post(`${demo.address}/logging`, { body })).status).toBe(status);
  expect((await demo.get(`${demo.address}/logging`, { query: body })).status).toBe(status);

  const { body: received } = await demo.get(`${demo.address}/control/requests?path=/logging`);
  // The first entry is the POST request because it was sent before the GET request.
  expect(received[0]).toMatchObject({ method: 'POST', body, status });
});

const event = [{ event_id: 'e1' }, { type: 'event' }, { message: 'Boom' }];

// The incomplete report lacks its last line, so it has a header without content.
test.each([
  ['a crash report is accepted', event, true, 200],
  ['an incomplete crash report is rejected', event.slice(0, 2), true, 400],
  ['a crash report with a wrong key is rejected', event, false, 403],
])('%s', async (_, lines, hasKey, status) => {
  const { address, world } = await demoForTest();
  const { crashReports } = environmentOf(demoSettings()).services;
  // The key and the path come from the client's own settings. For example, "//abc@/reports/1"
  // gives "abc" and "/reports".
  const [, key, path] = /^\/\/(\w+)@(\/.+)\/1$/.exec(crashReports) ?? [];
  const body = lines.map((line) => JSON.stringify(line)).join('\n');
  const url = `${address}${path}/api/1/envelope/?sentry_version=7&sentry_key=${hasKey ? key : 'x'}`;

  const response = await fetch(url, { method: 'POST', body });
  expect(response.status).toBe(status);
  expect(world.log.requestsTo(`${path}/api/1/envelope/`)).toMatchObject([{ body, status }]);
});
