import { expect, test, vi } from 'vitest';
import { $translation, whenLocaleIsSettled } from '../localisation/service';
import { restart } from '../platform/application';
import { followDirection } from './followDirection';

vi.mock('../platform/application', () => ({ restart: vi.fn() }));
vi.mock('../platform/textDirection', () => ({
  textDirection: { isRightToLeft: false, force: () => true },
}));
vi.mock('../localisation/service', () => ({
  $translation: { selectedLocale: '' },
  whenLocaleIsSettled: vi.fn(),
}));

test.each([
  ['whose viewer has left meanwhile', 'en_US', 0],
  ['of the viewer', 'ar_AE', 1],
])(
  'texts from right to left %s, now in %s, restart the client %i times',
  async (_, next, times) => {
    Object.assign($translation, { selectedLocale: 'ar_AE' });
    vi.mocked(whenLocaleIsSettled).mockImplementation(async () => {
      Object.assign($translation, { selectedLocale: next });
    });
    await followDirection();
    expect(restart).toHaveBeenCalledTimes(times);
  },
);
