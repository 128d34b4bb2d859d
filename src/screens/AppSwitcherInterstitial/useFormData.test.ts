/*
 * Checks which address the entries of the form lead to. The build configuration is mocked with
 * fixed hosts, so the expected addresses don't depend on real settings.
 */
import { expect, test, vi } from 'vitest';
import { environmentOf } from '../../../config/environment';

vi.mock('../../../config/build', () =>
  environmentOf({
    PLATFORM: 'tizen',
    DEPLOYED_BUILDS_URL: 'https://builds.test',
    DEPLOYED_BUILDS_URL_DEVELOPMENT: 'https://development.test',
  }),
);
/**
 * Loaded dynamically because the mock's factory needs environmentOf, an import of this test,
 * before the configuration is read.
 */
const { addressOf } = await import('./useFormData');

const form = {
  prNumber: '',
  realmSelection: 'ktx.a',
  environment: '',
  platform: 'tizen',
  localUrl: '',
};
const released = 'https://builds.test/velmora-tv/tizen/ktx.a/index.html';

// Each row overrides a few fields of the form. 'qa' isn't the development environment, so its
// address is the same as without an environment.
test.each([
  ['a realm without further details', {}, released],
  ['an environment on the standard host', { environment: 'qa' }, released],
  [
    'a pull request of the development environment',
    { environment: 'development', prNumber: '12' },
    'https://development.test/velmora-tv/pr/12/tizen/ktx.a/index.html',
  ],
  [
    "a developer's machine, whatever else is entered",
    { localUrl: '10.0.0.7', prNumber: '12' },
    'http://10.0.0.7:8080/index.html',
  ],
])('the form leads to the build of %s', (_, entered, address) => {
  expect(addressOf({ ...form, ...entered })).toBe(address);
});
