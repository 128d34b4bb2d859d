import dayjs from 'dayjs';
import { vi } from 'vitest';

declare const __vitest_worker__: { evaluatedModules: { clear(): void } };

// The files that a worker runs share the packages, which take long to load, and nothing else.
__vitest_worker__.evaluatedModules.clear();
vi.useRealTimers();
vi.unstubAllGlobals();
vi.unstubAllEnvs();
// The one package that keeps something a file sets: the language of its dates.
dayjs.locale('en');
