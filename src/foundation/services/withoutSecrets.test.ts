/*
 * Checks `withoutSecrets` from both sides: secrets in many notations must disappear, and harmless
 * texts that resemble them must stay identical. Two further tests cover the limits of the work,
 * for an object that contains itself and for long texts. The build settings are mocked so that the
 * client has a known API key.
 */
import { expect, test, vi } from 'vitest';
import { environmentOf } from '../../../config/environment';
import { withoutSecrets } from './withoutSecrets';

/**
 * `vi.mock` is moved above the imports, so its factory needs a key that is hoisted as well.
 */
const API_KEY = vi.hoisted(() => 'the-key-of-this-set');
vi.mock('../../../config/build', () => environmentOf({ API_KEY }));

const token = `${btoa('{"alg":"none"}')}.${btoa('{"sub":"viewer"}')}.c2ln`;

test.each([
  ['a URL', 'GET https://tv.test/api/v2/pin?pin=1234#x failed', /1234|#x/],
  ['a relative URL', 'Could not open /profile/7?code=abc', /abc/],
  ['a session token', `The claims of ${token} cannot be read`, /eyJ/],
  ['a header', '{ authorization: Bearer abc.def }', /abc/],
  ['a header in words', 'Sent with Bearer abc', /abc/],
  ['a named PIN', 'Error: newPin=1234, pin: "12 34"', /12/],
  ['a PIN in words', 'The pin was 1234 56', /1234/],
  ['a device code', 'Device code 1234 or code 123456 has expired', /1234/],
  ['a reset code', 'resetCode=AB-12', /AB/],
  ['a voucher', JSON.stringify({ voucherCode: 'SUMMER', codes: ['A1'] }), /SUMMER|A1/],
  ['a password', 'password: hunter, "newPassword":"a b", Password is hunter2', /hunter|a b/],
  ['the user in a URL', 'wss://ann:p@ss@tv.test/live', /ann|p@|ss@/],
  [
    'an e-mail address',
    'No account for <ann.o+tv@mail.tv.test>, /user/ann%40tv.test/pin',
    /ann|mail/,
  ],
  ['the API key of this client', `Refused ${API_KEY}`, /the-key/],
  ['an unknown key', 'sub-c-6b29fc40-ca47-1067-b31d-00dd010662da', /6b29/],
  ['JSON', JSON.stringify({ error: { receipt: 'a b', pin: [1, 2] } }), /a b|1/],
  ['JSON in a field of JSON', JSON.stringify({ body: JSON.stringify({ secret: 'a b' }) }), /a b/],
])('hides the secret in %s', (_, text, secret) => {
  // Proves that the pattern finds the secret at first; otherwise, a mistyped pattern would let the
  // row pass.
  expect(text).toMatch(secret);
  expect(withoutSecrets(text)).not.toMatch(secret);
  expect(withoutSecrets({ deep: [text] }).deep[0]).toBe(withoutSecrets(text));
});

// The JSON rows contain no spaces, because such texts are parsed and written again. The asset name
// has 25 characters, fewer than the 32 from which a word with letters and digits is hidden.
test.each([
  "TypeError: Cannot read properties of undefined (reading 'token')",
  'Failed to load https://tv.test/assets/FocusableElement-DkZ8f1a2.js:1:20',
  'spinner: on, keyboard: off. Really?',
  'Alert ATV-002, code: ATV-002. Request failed with status code 404 at GET /code/list',
  '{"code":7,"errorCode":"ATV-001","statusCode":503,"resetCode":null,"reason":{"code":"E_USER_CANCELLED"}}',
  '{"languageCode":"pt-BR","countryCode":"BR","currencyCode":"BRL"}',
  'Password must have 8 characters',
  'render@https://tv.test/node_modules/player@4.2.1/index.js:1:20',
  '{"id":123,"section":"the-corran-files","isPinSet":true,"spinner":"on"}',
])('does not change %s', (text) => {
  expect(withoutSecrets(text)).toBe(text);
});

// Six levels are copied, then `self` becomes "…". Without that limit, the copying would never end.
test('an object that contains itself is cut off', () => {
  const record: Record<string, unknown> = { pin: 1234, name: 'Home' };
  record.self = record;
  const text = JSON.stringify(withoutSecrets(record));
  expect(text).toContain('Home');
  expect(text).not.toContain('1234');
});

test.each(['a-1', 'token', 'pin ', 'code-', 'a@b.', '://a@'])(
  'a long text of "%s" is processed quickly',
  (part) => {
    const start = performance.now();
    // The texts have 60,000 to 100,000 characters, so a pattern that scanned the rest from each
    // position would need billions of steps.
    withoutSecrets(part.repeat(20_000));
    expect(performance.now() - start).toBeLessThan(1000);
  },
);
