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

/** The method of the purchase manager that loads the plans again after a change of the language. */
interface PurchaseManager {
  fetchLicences(options: { useContentLicences: boolean }): Promise<unknown>;
}

interface TranslationProviderProps {
  /** The texts of the current language. */
  value: LabelSet;
  iapManager?: PurchaseManager;
  children?: ReactNode;
}

export function TranslationContextProvider(props: TranslationProviderProps) {
  const { value: translations, iapManager, children } = props;
  const value = useMemo(
    () => ({
      translations,
      // Create a new function for each language, so that all components that depend on it are rendered
      // again with the new texts.
      translate: (...args: Parameters<typeof translate>) => translate(...args),
      async changeLocale(locale: string) {
        await changeLocale(locale);
        iapManager
          ?.fetchLicences({ useContentLicences: false })
          .catch((error) =>
            console.warn('The plans could not be reloaded in the new language', error),
          );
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

/**
 * Returns the texts of several labels. `values` contains the values for the placeholders of each label.
 */
export function useLabels<Key extends string>(
  keys: readonly Key[],
  values: { [Name in Key]?: LabelValues } = {},
) {
  const { labels } = useContext(LabelsContext);
  const entries = keys.map((key) => [key, { value: labelOf(labels, key, values[key]) }]);
  return Object.fromEntries(entries) as Record<Key, { value: string }>;
}
