import { expect, test, vi } from 'vitest';
import { createClientStore } from '../../../../test/clientStore';
import { $realm } from '../../../foundation/realm/service';
import { findSubtitleLanguage, updateUserSubtitleLanguage } from './subtitleLanguage';

const languages = [
  { language: 'en', region: 'GB' },
  { language: 'de', region: 'DE' },
];

/** What the account is asked to keep. */
function keptOf(chosen: string | undefined, known: typeof languages | undefined) {
  Object.assign($realm.data, { languages: known });
  const dispatch = vi.spyOn(createClientStore(), 'dispatch').mockImplementation((action) => action);
  updateUserSubtitleLanguage(chosen);
  return dispatch.mock.calls.map(([action]) => (action as { payload?: unknown }).payload);
}

test.each([
  ['a language as the realm writes it', 'EN-gb', languages, [{ subTitleLanguage: 'en-GB' }]],
  ['that there shall be no subtitles', '', languages, [{ subTitleLanguage: 'false' }]],
  ['no language without its region', 'en', languages, []],
  ['no language where the realm lists none', 'en-GB', undefined, []],
])('the account keeps %s', (_, chosen, known, kept) => {
  expect(keptOf(chosen, known)).toEqual(kept);
});

test('subtitles are found by the very text of their language', () => {
  const tracks = [{ language: 'en-gb' }, { language: 'en-GB' }];
  expect(findSubtitleLanguage(tracks, 'en-GB')).toBe('en-GB');
  expect(findSubtitleLanguage(tracks, 'en')).toBeUndefined();
});
