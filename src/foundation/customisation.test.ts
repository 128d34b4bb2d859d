import { beforeEach, expect, test, vi } from 'vitest';

beforeEach(() => vi.resetModules());

const builtIn = { data: { name: 'ktx.corvane' }, isBuiltIn: true };
const fetched = (name: string) => ({ data: { name }, isBuiltIn: false });

test('the first settings from the service apply until the client is closed, unlike the built-in ones', async () => {
  const $realm = { ...builtIn };
  vi.doMock('./realm/service', () => ({ $realm }));
  const { customisation } = await import('./customisation');
  const { SECTION_CARDS_PER_ROW } = await import('./theme/cards');
  expect(customisation()).toMatchObject({
    resultsPerPage: SECTION_CARDS_PER_ROW,
    horizontalCard: false,
  });

  const own = { resultsPerPage: SECTION_CARDS_PER_ROW - 2, horizontalCard: true };
  Object.assign($realm, fetched('ktx.mervale'));
  expect(customisation()).toMatchObject(own);
  Object.assign($realm, fetched('ktx.corvane'));
  expect(customisation()).toMatchObject(own);
});
