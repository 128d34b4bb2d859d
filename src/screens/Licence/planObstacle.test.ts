import { expect, test } from 'vitest';
import { $tokens } from '../../foundation/tokens';
import type { LicenceEntry } from '../../lib/store/licence/model';
import { getPlanObstacle } from './planObstacle';

const plan: LicenceEntry = { licence: { id: 1, type: 'STANDARD' } };

interface Case {
  isLoading?: boolean;
  hasFailed?: boolean;
  isChild?: boolean;
}

test.each<[string, LicenceEntry[], Case, ReturnType<typeof getPlanObstacle>]>([
  ['plans stay available while they are reloaded', [plan], { isLoading: true }, undefined],
  ['plans stay available after a failed reload', [plan], { hasFailed: true }, undefined],
  ['plans are loading', [], { isLoading: true }, 'loading'],
  ['plans failed to load', [], { hasFailed: true }, 'failed'],
  ['the service has no plans', [], {}, 'none'],
  ["kids profiles can't choose a plan", [plan], { isChild: true }, 'child'],
])('%s', (_, shown, { isChild, ...given }, expected) => {
  $tokens.claims = { pro: { id: 'viewer', tp: isChild ? 'c' : 'a' } };
  expect(getPlanObstacle({ shown, isLoading: false, hasFailed: false, ...given })).toBe(expected);
});
