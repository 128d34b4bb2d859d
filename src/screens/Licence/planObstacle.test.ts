import { expect, test } from 'vitest';
import { $tokens } from '../../foundation/tokens';
import type { LicenceEntry } from '../../lib/store/licence/model';
import { planObstacle } from './planObstacle';

const plan = (type?: string): LicenceEntry => ({
  licence: { id: 1, type: 'STANDARD' },
  licenceStatus: { status: type ? 'ACTIVE' : 'INACTIVE' },
  paymentProviderInfo: type ? { type } : null,
});

interface Case {
  isLoading?: boolean;
  hasFailed?: boolean;
  /** Whether a child watches. */
  isChild?: boolean;
}

test.each<[string, LicenceEntry[], Case, ReturnType<typeof planObstacle>]>([
  ['nothing, while plans are held and loaded anew', [plan()], { isLoading: true }, undefined],
  ['nothing, though they could not be loaded anew', [plan()], { hasFailed: true }, undefined],
  ['nothing, when the viewer has one from here', [plan('GOOGLE_IAP')], {}, undefined],
  ['a plan from elsewhere', [plan('STRIPE')], {}, 'boughtElsewhere'],
  ['that they are on their way', [], { isLoading: true }, 'loading'],
  ['that they could not be loaded', [], { hasFailed: true }, 'failed'],
  ['that there are none', [], {}, 'none'],
  ['who watches, whatever is held', [plan()], { isChild: true }, 'child'],
])('plans are kept from the viewer by %s', (_, shown, { isChild, ...given }, expected) => {
  $tokens.claims = { pro: { id: 'viewer', tp: isChild ? 'c' : 'a' } };
  const plans = { shown, concerned: shown, isLoading: false, hasFailed: false, ...given };
  expect(planObstacle(plans)).toBe(expected);
});
