/*
 * Checks that the player's time format follows the device's locale until the viewer has chosen
 * another.
 */
import { expect, test, vi } from 'vitest';
import { setPreferredLocaleReader } from '../../../localisation/locales';
import { Platform } from '../../../platform/Platform';
import { getDateFormat } from './dateFormat';

test('the player writes the time of day as the set does, or as the viewer chose', () => {
  expect(getDateFormat()).toBe('h:mm a');
  vi.spyOn(Platform, 'locale').mockReturnValue('de_DE');
  expect(getDateFormat()).toBe('HH:mm');
  // The device still reports de_DE, so this shows that the choice wins.
  setPreferredLocaleReader(() => 'en_US');
  expect(getDateFormat()).toBe('h:mm a');
});
