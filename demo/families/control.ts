import { requireOneOf, validateAllFields, validateFields } from '../core/body';
import { readFault } from '../core/faults';
import { HttpError, requireFound } from '../core/http';
import { forAnyone } from '../core/routes';
import { licenceRestrictionsOf } from '../media/licences';
import { changePlanStatus, providers } from '../people/accountPlans';
import { accountsOf } from '../people/accounts';
import { allPlans } from '../records/licences';
import { realmChangesOf } from '../records/realmDocument';
import { completePayments, storeOverridesOf } from '../store/customers';
import { publish } from './realtime';

/**
 * The signatures of session and refresh tokens. Without them, tokens still show the account and the
 * profile of a request, but can't be used.
 */
const SIGNATURES = /(\beyJ[\w-]+\.[\w-]+\.)[\w-]+/g;

/**
 * Endpoints for tests and development. They change how the service behaves, and return the requests
 * that it has received.
 */
export const controlRoutes = [
  /**
   * Adds a fault to later requests to a path. `demo/core/faults.ts` describes its fields. Example:
   * `{ "path": "/api/v4/content/*", "status": 503, "times": 1 }`.
   */
  forAnyone.post('/control/faults', ({ world, body }) => world.faults.add(readFault(body))),

  forAnyone.delete('/control/faults', ({ world }) => world.faults.clear()),

  forAnyone.post('/control/expire-sessions', ({ world }) => world.tokens.expireSessions()),

  forAnyone.post('/control/publish', ({ world, body }) => {
    const { channel } = validateFields(body, { channel: 'text' });
    const { message } = body as { message?: unknown };
    if (message === undefined) throw new HttpError(400, '"message" is missing');
    publish(world, channel, message);
  }),

  /**
   * Overrides fields of the tenant's settings. Each request replaces the previous overrides, and `{}`
   * removes them.
   */
  forAnyone.post('/control/realm-settings', (call) => {
    realmChangesOf(call).current = validateFields(call.body, {});
  }),

  /**
   * Changes how the billing stores treat purchases, until `{}` is sent. Use `/control/faults` for other
   * errors: with a fault for `/store/*`, the store can't be reached; for `/store/google/purchases`,
   * purchases fail; and for `/store/google/finish`, they can't be finished.
   */
  forAnyone.post('/control/store', (call) => {
    storeOverridesOf(call).current = validateAllFields(call.body, {
      isPaidLater: 'boolean?',
      refusal: 'text?',
      unknown: 'list?',
    });
  }),

  forAnyone.post('/control/store/pay', completePayments),

  /**
   * Removes the keys of some tracks ("720", "en") from DRM licences, or rejects the licence requests of
   * one key system, until `{}` is sent. To reject all licence requests, use `/control/faults` for
   * `/media/licence/*`.
   */
  forAnyone.post('/control/licences', (call) => {
    licenceRestrictionsOf(call).now = validateAllFields(call.body, {
      without: 'list?',
      refusedSystem: 'text?',
    });
  }),

  /**
   * Gives a plan to an account, or changes the status of the plan. The status INACTIVE removes the
   * plan.
   */
  forAnyone.post('/control/plans', ({ world, body }) => {
    const { email, licenceId, status, provider } = validateAllFields(body, {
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
    const change = {
      status: requireOneOf(['ACTIVE', 'TRIAL_ACTIVE', 'EXPIRED', 'INACTIVE'], status),
      provider: provider === undefined ? undefined : requireOneOf(providers, provider),
    };
    changePlanStatus({ world, viewer: { sub: account.id } }, plan, change);
  }),

  /** Returns the latest requests, or with `?path=/api/*` those to some paths. */
  forAnyone.get('/control/requests', ({ world, query }) => {
    const requests = world.log.requestsTo(query.get('path') || '*');
    return JSON.parse(JSON.stringify(requests).replace(SIGNATURES, '$1****'));
  }),

  forAnyone.delete('/control/requests', ({ world }) => world.log.clear()),
];
