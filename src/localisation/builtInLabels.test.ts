import { expect, test } from 'vitest';
import labels from '../../config/labels';
import * as labelKeys from './labelKeys';
import { labelOf } from './Translation';

test('the built-in labels contain a text for each label key', () => {
  const keys = Object.values(labelKeys).flatMap((table) => Object.values<string>(table));
  const missing = keys.filter((key) => labelOf(labels.translations.en_US, key).startsWith('__##'));
  expect(missing).toEqual([]);
});
