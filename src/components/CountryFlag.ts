import { LazyComponent } from './LazyComponent';

/** The flag of a region. Most viewers never see one, so they come when the first is shown. */
export const CountryFlag = LazyComponent(async () => ({ default: (await import('./Flag')).Flag }));
