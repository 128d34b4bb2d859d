import { expect, test } from 'vitest';
import { $tokens } from '../../foundation/tokens';
import type { LicenceEntry } from '../../lib/store/licence/model';
import { planObstacle } from './planObstacle';

const plan: LicenceEntry = { licence: { id: 1, type: 'STANDARD' } };

interface Case {
  isLoading?: boolean;
  hasFailed?: boolean;
  /** Whether a child watches. */
  isChild?: boolean;
}

test.each<[string, LicenceEntry[], Case, ReturnType<typeof planObstacle>]>([
  ['nothing, while plans are held and loaded anew', [plan], { isLoading: true }, undefined],
  ['nothing, though they could not be loaded anew', [plan], { hasFailed: true }, undefined],
  ['that they are on their way', [], { isLoading: true }, 'loading'],
  ['that they could not be loaded', [], { hasFailed: true }, 'failed'],
  ['that there are none', [], {}, 'none'],
  ['who watches, whatever is held', [plan], { isChild: true }, 'child'],
])('plans are kept from the viewer by %s', (_, shown, { isChild, ...given }, expected) => {
  $tokens.claims = { pro: { id: 'viewer', tp: isChild ? 'c' : 'a' } };
  expect(planObstacle({ shown, isLoading: false, hasFailed: false, ...given })).toBe(expected);
});
