import { selectorFactory } from '../core/selectors';
import type { AppState } from '../slices';

const getState = ({ text }: AppState) => text;

/**
 * Returns a text in the given locale, or else in the tenant's default locale. Returns an empty string
 * if both are missing.
 */
const getTextByKey = (state: AppState, locale: string, key: string): string => {
  const { translations, defaultLocale: { language, region } = {} } = getState(state);
  const fallback = language && region ? translations[`${language}_${region}`]?.[key] : undefined;
  return translations[locale]?.[key] || fallback || '';
};

export const TextSelector = {
  getState,
  getTextByKey,
  makeGetState: selectorFactory(getState),
  makeGetTextByKey: selectorFactory(getState),
};
