import { expect, test, vi } from 'vitest';
import { createClientStore } from '../../../../test/clientStore';
import { $realm } from '../../../foundation/realm/service';
import { findSubtitleLanguage, updateUserSubtitleLanguage } from './subtitleLanguage';

const languages = [
  { language: 'en', region: 'GB' },
  { language: 'de', region: 'DE' },
];

/**
 * Selects subtitles in the language `chosen` for a tenant that offers the languages `known`. Returns
 * the preferences that are saved in the account.
 */
function selectSubtitles(chosen: string | undefined, known: typeof languages | undefined) {
  Object.assign($realm.data, { languages: known });
  const dispatch = vi.spyOn(createClientStore(), 'dispatch').mockImplementation((action) => action);
  updateUserSubtitleLanguage(chosen);
  return dispatch.mock.calls.map(([action]) => (action as { payload?: unknown }).payload);
}

test.each([
  ['a language in the format of the tenant', 'EN-gb', languages, [{ subTitleLanguage: 'en-GB' }]],
  ['that subtitles are off', '', languages, [{ subTitleLanguage: 'false' }]],
  ['no language without its region', 'en', languages, []],
  ['no language if the tenant has none', 'en-GB', undefined, []],
])('the account stores %s', (_, chosen, known, saved) => {
  expect(selectSubtitles(chosen, known)).toEqual(saved);
});

test('subtitles are only found by the exact text of their language', () => {
  const tracks = [{ language: 'en-gb' }, { language: 'en-GB' }];
  expect(findSubtitleLanguage(tracks, 'en-GB')).toBe('en-GB');
  expect(findSubtitleLanguage(tracks, 'en')).toBeUndefined();
});
