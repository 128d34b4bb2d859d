import { expect, test } from 'vitest';
import labels from '../../config/labels';
import * as labelKeys from './labelKeys';
import { labelOf } from './Translation';

test('without the label service, screens still find every text that they name', () => {
  const asked = Object.values(labelKeys).flatMap((table) => Object.values<string>(table));
  const lacking = asked.filter((key) => labelOf(labels.translations.en_US, key).startsWith('__##'));
  expect(lacking).toEqual([]);
});
