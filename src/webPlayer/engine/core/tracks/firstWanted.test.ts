import { expect, test } from 'vitest';
import { firstWanted } from './firstWanted';

const tracks = [
  { id: 0, label: 'English', lang: 'en-GB' },
  { id: 1, label: 'Commentary', lang: 'en-GB' },
  { id: 2, label: 'Deutsch', lang: 'de' },
];

test.each([
  ['the first that any track fulfils', [{ lang: 'fr' }, { lang: 'ger' }, { lang: 'en-GB' }], 2],
  ['a language of any region', [{ lang: 'en' }], 0],
  ['another region', [{ lang: 'en-US' }], undefined],
  ['two things at once', [{ lang: 'en', label: 'Commentary' }], 1],
])('%s', (_, wishes, id) => expect(firstWanted(tracks, wishes)?.id).toBe(id));
