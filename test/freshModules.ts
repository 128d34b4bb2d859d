import { setDefaultOptions } from 'date-fns/setDefaultOptions';
import dayjs from 'dayjs';
import { vi } from 'vitest';

declare const __vitest_worker__: { evaluatedModules: { clear(): void } };

// The files that a worker runs share the packages, which take long to load, and nothing else.
__vitest_worker__.evaluatedModules.clear();
vi.useRealTimers();
vi.unstubAllGlobals();
vi.unstubAllEnvs();
// Node.js has no `navigator` before version 21, and afterwards one without `onLine`.
const navigator = { onLine: true, userAgent: '' };
Object.defineProperty(globalThis, 'navigator', { value: navigator, configurable: true });
// The only packages that keep something a file sets: the language of their dates.
dayjs.locale('en');
setDefaultOptions({ locale: undefined });
