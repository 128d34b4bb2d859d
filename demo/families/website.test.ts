/*
 * Tests the web pages on which a phone activates a television or sets a forgotten PIN. The first
 * tests request a code as the television, post the form as the phone, and then ask with the same
 * code whether the television is signed in. The last test takes an account from its old PIN to a
 * new one, and its steps build on each other.
 */
import { expect, test } from 'vitest';
import { german } from '../labels/german';
import { demoSignIn } from '../people/accounts';
import { demoForTest } from '../testing';

type Client = Awaited<ReturnType<typeof demoForTest>>;

async function televisionAndPhone() {
  const television = await demoForTest();
  const { body: code } = await television.post('v3/token/alt/pin', {
    body: { meta: { referrer: 'ANDROID_TV' } },
  });
  const { email, password } = demoSignIn(television.world.secrets);
  // Fields from a test replace the correct ones because they are spread last. The German
  // `Accept-Language` makes the page comparable with the German labels.
  const send = async (fields: Record<string, string>) => {
    const response = await fetch(`${television.address}/activate`, {
      method: 'POST',
      headers: { 'Accept-Language': 'de-DE,de;q=0.9,en;q=0.8' },
      body: new URLSearchParams({ pin: code.pin, email, password, ...fields }),
    });
    return { status: response.status, page: await response.text() };
  };
  return { television, code, send };
}

test('the address in the QR code opens a page that signs the television in', async () => {
  const { television, code, send } = await televisionAndPhone();
  const { body: labels } = await television.get('/label');
  const { pinLoginUrl } = labels.translations.en_US;
  const { body: form } = await television.get(`${pinLoginUrl}?pin=${code.pin}`);
  expect(form).toContain(`value="${code.pin}"`);
  expect(form).toContain('<option>sam@corvane.example</option>');

  const { status, page } = await send({});
  expect([status, page]).toEqual([200, expect.stringContaining(german.altAuthSuccess)]);
  expect((await television.post('/token/alt/pin', { body: code })).status).toBe(200);
});

// Each row spoils one field and leaves the others correct, so the reason on the page can only stem
// from that field.
test.each([
  ['a code that no television shows', { pin: '12345' }, 404, german.altAuthIncorrectPin],
  ['a wrong password', { password: 'guess' }, 403, german.failedAuthentication],
])('%s displays the form again with the reason', async (_, fields, status, problem) => {
  const { television, code, send } = await televisionAndPhone();
  expect(await send(fields)).toEqual({ status, page: expect.stringContaining(problem) });
  // The television gets 404 as long as nobody has activated its code, and 200 afterwards.
  expect((await television.post('/token/alt/pin', { body: code })).status).toBe(404);
});

test('entered text is escaped in the form', async () => {
  const { send } = await televisionAndPhone();
  // Email and password are correct, so it is the code that gets rejected, and the form returns
  // with it inside `value`. Unescaped, `">` would end the attribute and the tag.
  const { page } = await send({ pin: '"><script>alert(1)</script>' });
  expect(page).toContain('value="&quot;&gt;&lt;script&gt;alert(1)&lt;/script&gt;"');
  expect(page).not.toContain('<script>');
});

// `protect` sets the first PIN, a post to `path` reports it as forgotten, and `enter` shows by its
// status whether a PIN is valid.
test.each([
  [
    'the profiles',
    'v1/profile/pin',
    async (client: Client, pin: string) => {
      const { items } = (await client.get('v1/profile')).body;
      const { profileId } = items.find(({ type }: { type: string }) => type === 'ADULT');
      return client.post(`v1/profile/${profileId}`, { body: { 'profile-id': profileId, pin } });
    },
    (client: Client, pin: string) => client.put('v1/profile/pin', { body: { pin } }),
  ],
  [
    'parental control',
    'v1/parental-control/pin',
    (client: Client, pin: string) =>
      client.post('v1/parental-control', { body: { pin, status: 'NON_RESTRICTED' } }),
    (client: Client, pin: string) =>
      client.post('v1/parental-control', { body: { pin, status: 'RESTRICTED' } }),
  ],
])('a forgotten PIN of %s is valid until a new one is set', async (_, path, enter, protect) => {
  const client = await demoForTest();
  await client.signIn();
  await protect(client, '2468');
  const { translations } = (await client.get('/label')).body;
  const [address = ''] = /\S+\/pin/.exec(translations.en_US.forgotPinEmailSent) ?? [];
  const { email, password } = demoSignIn(client.world.secrets);
  const send = async (fields: Record<string, string> = {}) => {
    const body = new URLSearchParams({ pin: '1357', email, password, ...fields });
    return (await fetch(`http://${address}`, { method: 'POST', body })).status;
  };

  expect((await client.get(`http://${address}`)).body).toContain('name="pin"');
  // Nobody has reported the PIN as forgotten yet, so the form can't replace it.
  expect(await send()).toBe(410);
  expect((await client.post(path, { body: {} })).status).toBe(204);
  expect((await enter(client, '1357')).status).toBe(403);
  // Failed attempts don't use up the request: the correct form still succeeds after both.
  expect(await send({ password: 'guess' })).toBe(403);
  expect(await send({ pin: '13' })).toBe(400);
  expect(await send()).toBe(200);
  expect((await enter(client, '2468')).status).toBe(403);
  expect((await enter(client, '1357')).status).toBe(200);
  // One request allows one change, so the same form is refused again.
  expect(await send()).toBe(410);
});
