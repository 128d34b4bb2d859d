/*
 * Covers a label built from its name, the unchanged word EPG, and an exception.
 */
import { expect, test } from 'vitest';
import { AccessibilityLabels } from './accessibilityLabels';

test.each([
  ['ADD_TO_FAVOURITES', 'Add To Favourites'],
  ['EPG_TAB', 'EPG Tab'],
  ['SIGNIN', 'Sign In'],
] as const)('%s is called "%s"', (name, label) => expect(AccessibilityLabels[name]).toBe(label));
