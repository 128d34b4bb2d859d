import { setDefaultOptions } from 'date-fns/setDefaultOptions';
import dayjs from 'dayjs';
import { vi } from 'vitest';

declare const __vitest_worker__: { evaluatedModules: { clear(): void } };

// Load the client's modules again for each test file. Only packages are shared between the files that a
// worker runs, because they take long to load.
__vitest_worker__.evaluatedModules.clear();
vi.useRealTimers();
vi.unstubAllGlobals();
vi.unstubAllEnvs();
// Provide a `navigator`: Node.js has none before version 21, and later ones have no `onLine`.
const navigator = { onLine: true, userAgent: '' };
Object.defineProperty(globalThis, 'navigator', { value: navigator, configurable: true });
// Reset the language of dates: it is the only setting that tests change in a shared package.
dayjs.locale('en');
setDefaultOptions({ locale: undefined });
