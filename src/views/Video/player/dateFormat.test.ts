import { expect, test } from 'vitest';
import { setPreferredLocaleReader } from '../../../localisation/locales';
import { getDateFormat } from './dateFormat';

test('the player writes the time of day as the viewer chose last', () => {
  expect(getDateFormat()).toBe('h:mm a');
  setPreferredLocaleReader(() => 'de_DE');
  expect(getDateFormat()).toBe('HH:mm');
});
