import { requireOneOf, validateFields } from '../core/body';
import { HttpError, requireFound } from '../core/http';
import { forAnyone } from '../core/routes';
import { licenceRestrictionsOf } from '../media/licences';
import { changePlanStatus, providers } from '../people/accountPlans';
import { accountsOf } from '../people/accounts';
import { allPlans } from '../records/licences';
import { realmChangesOf } from '../records/realmDocument';
import { payAll, wishesOf } from '../store/customers';
import { publish } from './realtime';

/** For tests and for trying things out: what the service shall do, and what it received. */
export const controlRoutes = [
  forAnyone.post('/control/faults', ({ world, body }) => {
    const fault = validateFields(body, {
      path: 'text',
      method: 'text?',
      delay: 'number?',
      status: 'number?',
      drop: 'boolean?',
      times: 'number?',
    });
    world.faults.add(fault);
  }),

  forAnyone.delete('/control/faults', ({ world }) => world.faults.clear()),

  forAnyone.post('/control/expire-sessions', ({ world }) => world.tokens.expireSessions()),

  forAnyone.post('/control/publish', ({ world, body }) => {
    const { channel } = validateFields(body, { channel: 'text' });
    const { message } = body as { message?: unknown };
    if (message === undefined) throw new HttpError(400, '"message" is missing');
    publish(world, channel, message);
  }),

  /** Lays these fields over the tenant's settings, in place of those sent before; `{}` ends them. */
  forAnyone.post('/control/realm-settings', (call) => {
    realmChangesOf(call).current = validateFields(call.body, {});
  }),

  /**
   * What becomes of purchases on the set from now on; `{}` ends it. Faults do the rest: at `/store/*` the
   * store is out of reach, at `/store/google/purchases` a purchase fails, and at `/store/google/finish`
   * it cannot be finished.
   */
  forAnyone.post('/control/store', (call) => {
    wishesOf(call).now = validateFields(call.body, {
      isPaidLater: 'boolean?',
      refusal: 'text?',
      unknown: 'list?',
    });
  }),

  forAnyone.post('/control/store/pay', payAll),

  /**
   * Leaves the keys of these tracks ("720", "en") out of licences from now on, and refuses licences to
   * one key system; `{}` ends it. With a fault at `/media/licence/*` no player gets any.
   */
  forAnyone.post('/control/licences', (call) => {
    licenceRestrictionsOf(call).now = validateFields(call.body, {
      without: 'list?',
      refusedSystem: 'text?',
    });
  }),

  /** Gives a plan to an account, changes it or, with the status INACTIVE, takes it away. */
  forAnyone.post('/control/plans', ({ world, body }) => {
    const { email, licenceId, status, provider } = validateFields(body, {
      email: 'text',
      licenceId: 'number',
      status: 'text',
      provider: 'text?',
    });
    const accounts = [...accountsOf({ world }).values()];
    const account = requireFound(
      accounts.find((one) => one.email === email),
      'account',
    );
    const plan = requireFound(
      allPlans.find(({ id }) => id === licenceId),
      'plan',
    );
    const wanted = {
      status: requireOneOf(['ACTIVE', 'TRIAL_ACTIVE', 'EXPIRED', 'INACTIVE'], status),
      provider: provider === undefined ? undefined : requireOneOf(providers, provider),
    };
    changePlanStatus({ world, viewer: { sub: account.id } }, plan, wanted);
  }),

  forAnyone.get('/control/requests', ({ world, query }) => {
    const path = query.get('path');
    return path ? world.log.on(path) : world.log.entries;
  }),

  forAnyone.delete('/control/requests', ({ world }) => world.log.clear()),
];
