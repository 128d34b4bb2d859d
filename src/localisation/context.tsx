import {
  createContext,
  type ReactNode,
  useCallback,
  useContext,
  useEffect,
  useMemo,
  useState,
} from 'react';
import type { LabelValues } from '../foundation/text';
import { isWebBased } from '../platform/detection';
import { textDirection } from '../platform/textDirection';
import { languageToLocaleString } from './locales';
import { changeLocale, translate } from './service';
import { type LabelSet, labelOf } from './Translation';

interface TranslationValue {
  translations: LabelSet;
  translate: typeof translate;
  changeLocale: (locale: string) => Promise<void>;
  /** The language that was changed to during this run, such as "en_US"; empty before. */
  locale: string;
}

export const TranslationContext = createContext<TranslationValue>({
  translations: {},
  translate,
  changeLocale: async () => {},
  locale: '',
});

export const useTranslate = () => useContext(TranslationContext);

/** What store purchases have to do with the language: their plans are described in it. */
interface PurchaseManager {
  fetchLicences(options: { useContentLicences: boolean }): Promise<unknown>;
}

interface TranslationProviderProps {
  /** The texts in use. */
  value: LabelSet;
  iapManager?: PurchaseManager;
  /** The language of the viewer's account, such as "en-US". */
  userLanguage?: string;
  children?: ReactNode;
}

export function TranslationContextProvider(props: TranslationProviderProps) {
  const { value: translations, iapManager, userLanguage, children } = props;
  const [language, setLanguage] = useState({ locale: '', translate });

  const change = useCallback(
    async (locale: string) => {
      await changeLocale(locale);
      iapManager
        ?.fetchLicences({ useContentLicences: false })
        .catch((error) => console.warn('The plans stay in the language before', error));
      setLanguage((held) =>
        // A function of its own for each language: who depends on it draws the new texts.
        held.locale === locale ? held : { locale, translate: (...asked) => translate(...asked) },
      );
    },
    [iapManager],
  );

  useEffect(() => {
    if (!userLanguage) return;
    change(languageToLocaleString(userLanguage)).catch((error) =>
      console.warn("Failed to change to the account's language", error),
    );
  }, [userLanguage, change]);

  const value = useMemo(
    () => ({ translations, changeLocale: change, ...language }),
    [translations, change, language],
  );
  return <TranslationContext value={value}>{children}</TranslationContext>;
}

export const RTLContext = createContext({ isRTL: false });

export function RTLContextProvider({ value, children }: { value: boolean; children?: ReactNode }) {
  const direction = useMemo(() => ({ isRTL: value }), [value]);
  return <RTLContext value={direction}>{children}</RTLContext>;
}

/** Whether the client is laid out from right to left. */
export function useIsRTL(): boolean {
  const { isRTL } = useContext(RTLContext);
  return isWebBased ? isRTL : textDirection.isRightToLeft;
}

interface LabelsValue {
  activeLocale: string;
  labels: LabelSet;
  updateActiveLocale?: (locale: string) => unknown;
}

export const LabelsContext = createContext<LabelsValue>({
  activeLocale: 'en_US',
  labels: {},
  updateActiveLocale: () => null,
});

/** The texts of some keys; values for their placeholders are given by key. */
export function useLabels<Key extends string>(
  keys: readonly Key[],
  values: { [Name in Key]?: LabelValues } = {},
) {
  const { labels } = useContext(LabelsContext);
  const entries = keys.map((key) => [key, { value: labelOf(labels, key, values[key]) }]);
  return Object.fromEntries(entries) as Record<Key, { value: string }>;
}
