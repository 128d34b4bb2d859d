import { randomUUID } from 'node:crypto';
import { fieldsOf } from '../core/body';
import { forApp } from '../core/routes';
import { REALM } from '../records';

export const sessionRoutes = [
  forApp.post('/api/v2/login/guest/checkin', ({ world }) =>
    world.tokens.issue({ sub: randomUUID(), aud: REALM, gue: true }),
  ),

  forApp.post('/api/v2/token/refresh', ({ world, body }) =>
    world.tokens.refresh(fieldsOf(body, { refreshToken: 'text' }).refreshToken),
  ),
];
