import type { LabelDocument } from '../../config/labels';
import type { Http } from '../foundation/http/Http';
import { HTTPHeaders } from '../foundation/http/vocabulary';
import type { Storage } from '../foundation/storage';
import { getFormattedLabel, type LabelValues } from '../foundation/text';
import { isNonEmptyObj } from '../foundation/values';
import { fallbackTexts } from './fallbackTexts';
import { languageToLocaleString } from './locales';

/** The texts of one language, by label key. */
export type LabelSet = Record<string, string>;

export interface TranslationListener {
  notifyTranslationChange(): void;
}

/**
 * Returns the text of a label, with values in place of its placeholders. Returns "__##key##__" if the
 * label has no text.
 */
export function labelOf(labels: LabelSet, key: string, values: LabelValues = {}): string {
  const texts: LabelSet | undefined = [labels, fallbackTexts].find((set) =>
    Object.hasOwn(set, key),
  );
  const label: unknown = texts?.[key];
  const missingText = `__##${key}##__`;
  const text = typeof label === 'string' ? label : missingText;
  return Object.keys(values).length > 0 ? getFormattedLabel(text || missingText, values) : text;
}

interface CacheRecord {
  [Translation.KEY_DEFAULT_LOCALE]: string;
  [Translation.KEY_LAST_UPDATED]: number;
  [Translation.KEY_SELECTED_LOCALE]: string;
  [Translation.KEY_SERIALISED_TRANSLATIONS]: LabelDocument['translations'];
}

interface Options {
  http: Pick<Http, 'get'>;
  storageProvider: Pick<Storage, 'get' | 'set'>;
}

/**
 * Provides the texts of the current language. Loads them from the service and stores them on the
 * device.
 */
export class Translation {
  static readonly KEY_ROOT = '_LABEL_SERVICE';
  static readonly KEY_DEFAULT_LOCALE = 'DEFAULT_LOCALE';
  static readonly KEY_LAST_UPDATED = 'LAST_UPDATED';
  static readonly KEY_SELECTED_LOCALE = 'SELECTED_LOCALE';
  static readonly KEY_SERIALISED_TRANSLATIONS = 'SERIALISED_TRANSLATIONS';

  readonly listeners = new Set<TranslationListener>();
  private current: {
    labels: LabelSet;
    defaultLocale?: string;
    selectedLocale?: string;
    lastUpdated?: number;
  } = { labels: {} };

  constructor(private readonly options: Options) {}

  get labels() {
    return this.current.labels;
  }
  get defaultLocale() {
    return this.current.defaultLocale;
  }
  /** The current locale in the form "de_DE", even if the service has sent "de-DE". */
  get selectedLocale() {
    return this.current.selectedLocale && languageToLocaleString(this.current.selectedLocale);
  }
  get lastUpdated() {
    return this.current.lastUpdated;
  }

  addListener(listener: TranslationListener) {
    this.listeners.add(listener);
  }

  removeListener(listener: TranslationListener) {
    this.listeners.delete(listener);
  }

  get(key: string, values?: LabelValues): string {
    return labelOf(this.labels, key, values);
  }

  /**
   * Requests, applies and stores the texts of a language such as "en-US". If the service sends none,
   * throws an error and keeps the current texts.
   */
  async fetch(language?: string): Promise<LabelSet> {
    const headers = language ? { [HTTPHeaders.ACCEPT_LANGUAGE]: language } : undefined;
    const answer = await this.options.http.get<LabelDocument>('/label', {
      headers,
      worksWithoutSession: true,
    });
    return this.update(answer?.parsedData ?? {});
  }

  /**
   * Applies and stores new texts. If there are none for the selected locale, throws an error and keeps
   * the current texts.
   */
  async update(document: Partial<LabelDocument>): Promise<LabelSet> {
    const {
      default_locale: defaultLocale,
      selected_locale: selectedLocale,
      translations,
    } = document;
    const labels = this.getSelectedLabels(translations, selectedLocale);
    if (!isNonEmptyObj(labels))
      throw new Error('The service has sent no labels for the selected locale');
    // Apply the new texts before storing them, so that they are used even if the device can't store
    // them.
    this.current = { ...this.current, labels, defaultLocale, selectedLocale };
    const record: Partial<CacheRecord> = {
      [Translation.KEY_DEFAULT_LOCALE]: defaultLocale,
      [Translation.KEY_LAST_UPDATED]: Date.now(),
      [Translation.KEY_SELECTED_LOCALE]: selectedLocale,
      [Translation.KEY_SERIALISED_TRANSLATIONS]: translations,
    };
    await this.options.storageProvider.set(Translation.KEY_ROOT, JSON.stringify(record));
    this.notifyListeners();
    return labels;
  }

  /** Applies the texts that are stored on the device. Returns false if there are none. */
  async hydrate(): Promise<boolean> {
    const stored = await this.options.storageProvider.get(Translation.KEY_ROOT);
    if (!stored) return false;
    const record: Partial<CacheRecord> = JSON.parse(stored);
    const selectedLocale = record[Translation.KEY_SELECTED_LOCALE] || this.selectedLocale;
    const translations = record[Translation.KEY_SERIALISED_TRANSLATIONS];
    const labels = this.getSelectedLabels(translations, selectedLocale);
    if (!isNonEmptyObj(labels)) return false;
    this.current = {
      labels,
      defaultLocale: record[Translation.KEY_DEFAULT_LOCALE] || this.defaultLocale,
      selectedLocale,
      lastUpdated: record[Translation.KEY_LAST_UPDATED] || this.lastUpdated,
    };
    this.notifyListeners();
    return true;
  }

  getSelectedLabels(translations?: LabelDocument['translations'], locale?: string): LabelSet {
    if (!translations || !locale) return {};
    return translations[locale] ?? translations[languageToLocaleString(locale)] ?? {};
  }

  private notifyListeners() {
    for (const listener of this.listeners) listener.notifyTranslationChange();
  }
}
