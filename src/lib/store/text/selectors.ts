import { selectorFactory } from '../core/selectors';
import type { AppState } from '../slices';

const getState = ({ text }: AppState) => text;

/** A text in this locale, else in the one that the realm falls back to; the empty text for none. */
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
