import { createContext, type ReactNode, useContext, useMemo } from 'react';
import type { LabelValues } from '../foundation/text';
import { isWebBased } from '../platform/detection';
import { textDirection } from '../platform/textDirection';
import { changeLocale, translate } from './service';
import { type LabelSet, labelOf } from './Translation';

interface TranslationValue {
  translations: LabelSet;
  translate: typeof translate;
  changeLocale: (locale: string) => Promise<void>;
}

export const TranslationContext = createContext<TranslationValue>({
  translations: {},
  translate,
  changeLocale: async () => {},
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
  children?: ReactNode;
}

export function TranslationContextProvider(props: TranslationProviderProps) {
  const { value: translations, iapManager, children } = props;
  const value = useMemo(
    () => ({
      translations,
      // A function of its own for each language: who depends on it draws the new texts.
      translate: (...asked: Parameters<typeof translate>) => translate(...asked),
      async changeLocale(locale: string) {
        await changeLocale(locale);
        iapManager
          ?.fetchLicences({ useContentLicences: false })
          .catch((error) => console.warn('The plans stay in the language before', error));
      },
    }),
    [translations, iapManager],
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
