import { expect, test } from 'vitest';
import { withoutInvalidFields } from './withoutInvalidFields';

test.each(['daiKeyValues', 'metaFields'])('%s keeps lists with the names of texts', (field) => {
  const named = { genre: ['sport', 'football'], title: ['derby'], pageUrl: ['/derby'] };
  const programme = { ...named, [field]: { ...named, team: null } };
  expect(withoutInvalidFields({ programmes: [programme] })).toEqual({
    programmes: [{ [field]: named }],
  });
});
