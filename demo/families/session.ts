import { randomUUID } from 'node:crypto';
import { validateFields } from '../core/body';
import { HttpError } from '../core/http';
import { type Call, forApp } from '../core/routes';
import { accountOf, createSession, currentClaimsOf } from '../people/accounts';
import { createDeviceCode, enterDeviceCode, redeemDeviceCode } from '../people/deviceCodes';
import { authenticate } from '../people/signIn';
import { REALM } from '../records/records';

function signIn({ world, body }: Call) {
  const { id, secret } = validateFields(body, { id: 'text', secret: 'text' });
  return createSession(world, authenticate(world, id, secret));
}

export const sessionRoutes = [
  forApp.post('/api/v2/login/guest/checkin', ({ world }) =>
    world.tokens.issue({ sub: randomUUID(), aud: REALM, gue: true }),
  ),

  forApp.post('/api/v2/login', signIn),
  forApp.post('/api/v2/login/auth-provider/halvo', signIn),

  forApp.post('/api/v2/token/refresh', ({ world, body }) =>
    world.tokens.refresh(validateFields(body, { refreshToken: 'text' }).refreshToken, (viewer) =>
      currentClaimsOf({ world, viewer }),
    ),
  ),

  // Send the same response for all email addresses. Otherwise anybody could find out who has an
  // account.
  forApp.post('/api/v2/reset-password/create', ({ body }) => {
    const { id } = validateFields(body, { id: 'text' });
    if (!/^\S+@\S+$/.test(id)) throw new HttpError(400, 'validEmailRequired');
  }),

  forApp.post('/api/v3/token/alt/pin', ({ world, body }) => {
    validateFields(validateFields(body, { meta: 'record' }).meta, { referrer: 'text' });
    const { pin, anchor } = createDeviceCode(world);
    return { pin, anchor };
  }),

  forApp.post('/api/v2/token/alt/pin', ({ world, body }) => {
    const { pin, anchor } = validateFields(body, { pin: 'text', anchor: 'text' });
    return createSession(world, redeemDeviceCode(world, pin, anchor));
  }),

  /**
   * Signs in a television whose code the viewer has entered on another device. The refresh token is
   * from that device.
   */
  forApp.post('/api/v2/token/alt/pin/redeem', ({ world, body }) => {
    const { pin, refreshToken } = validateFields(body, { pin: 'text', refreshToken: 'text' });
    const viewer = world.tokens.verify(refreshToken, 'refresh');
    enterDeviceCode(world, pin, accountOf({ world, viewer }));
  }),
];
