import type { LabelDocument } from '../../config/labels';
import type { Http } from '../foundation/http/Http';
import { HTTPHeaders } from '../foundation/http/vocabulary';
import type { Storage } from '../foundation/storage';
import { getFormattedLabel, type LabelValues } from '../foundation/text';
import { isNonEmptyObj } from '../foundation/values';
import { languageToLocaleString } from './locales';
import { ownTexts } from './ownTexts';

/** The texts of one language by their key. */
export type LabelSet = Record<string, string>;

export interface TranslationListener {
  notifyTranslationChange(): void;
}

/** The text of a key with its placeholders filled; a key without one shows itself between marks. */
export function labelOf(labels: LabelSet, key: string, values: LabelValues = {}): string {
  const texts: LabelSet | undefined = [labels, ownTexts].find((set) => Object.hasOwn(set, key));
  const held: unknown = texts?.[key];
  const marker = `__##${key}##__`;
  const text = typeof held === 'string' ? held : marker;
  return Object.keys(values).length > 0 ? getFormattedLabel(text || marker, values) : text;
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

/** Holds the texts of the language in use. */
export class Translation {
  static readonly KEY_ROOT = '_LABEL_SERVICE';
  static readonly KEY_DEFAULT_LOCALE = 'DEFAULT_LOCALE';
  static readonly KEY_LAST_UPDATED = 'LAST_UPDATED';
  static readonly KEY_SELECTED_LOCALE = 'SELECTED_LOCALE';
  static readonly KEY_SERIALISED_TRANSLATIONS = 'SERIALISED_TRANSLATIONS';

  readonly listeners = new Set<TranslationListener>();
  private held: {
    labels: LabelSet;
    defaultLocale?: string;
    selectedLocale?: string;
    lastUpdated?: number;
  } = { labels: {} };

  constructor(private readonly options: Options) {}

  get labels() {
    return this.held.labels;
  }
  get defaultLocale() {
    return this.held.defaultLocale;
  }
  /** Written "de_DE", also where the service writes "de-DE". */
  get selectedLocale() {
    return this.held.selectedLocale && languageToLocaleString(this.held.selectedLocale);
  }
  get lastUpdated() {
    return this.held.lastUpdated;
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

  /** Asks for the texts of a language such as "en-US". When that fails, the held ones stay. */
  async fetch(language?: string): Promise<LabelSet> {
    const headers = language ? { [HTTPHeaders.ACCEPT_LANGUAGE]: language } : undefined;
    const answer = await this.options.http.get<LabelDocument>('/label', {
      headers,
      worksWithoutSession: true,
    });
    return this.update(answer?.parsedData ?? {});
  }

  /** Fails without a text in the document's own language: the held ones are better than none. */
  async update(document: Partial<LabelDocument>): Promise<LabelSet> {
    const {
      default_locale: defaultLocale,
      selected_locale: selectedLocale,
      translations,
    } = document;
    const labels = this.getSelectedLabels(translations, selectedLocale);
    if (!isNonEmptyObj(labels)) throw new Error('The label service gave no labels');
    // Before anything is awaited: who looks a text up meanwhile finds the new one.
    this.held = { ...this.held, labels, defaultLocale, selectedLocale };
    const record: Partial<CacheRecord> = {
      [Translation.KEY_DEFAULT_LOCALE]: defaultLocale,
      [Translation.KEY_LAST_UPDATED]: Date.now(),
      [Translation.KEY_SELECTED_LOCALE]: selectedLocale,
      [Translation.KEY_SERIALISED_TRANSLATIONS]: translations,
    };
    await this.options.storageProvider.set(Translation.KEY_ROOT, JSON.stringify(record));
    this.tellListeners();
    return labels;
  }

  /** Takes up the texts that were stored last; false when there are none. */
  async hydrate(): Promise<boolean> {
    const stored = await this.options.storageProvider.get(Translation.KEY_ROOT);
    if (!stored) return false;
    const record: Partial<CacheRecord> = JSON.parse(stored);
    const selectedLocale = record[Translation.KEY_SELECTED_LOCALE] || this.selectedLocale;
    const translations = record[Translation.KEY_SERIALISED_TRANSLATIONS];
    const labels = this.getSelectedLabels(translations, selectedLocale);
    if (!isNonEmptyObj(labels)) return false;
    this.held = {
      labels,
      defaultLocale: record[Translation.KEY_DEFAULT_LOCALE] || this.defaultLocale,
      selectedLocale,
      lastUpdated: record[Translation.KEY_LAST_UPDATED] || this.lastUpdated,
    };
    this.tellListeners();
    return true;
  }

  getSelectedLabels(translations?: LabelDocument['translations'], locale?: string): LabelSet {
    if (!translations || !locale) return {};
    return translations[locale] ?? translations[languageToLocaleString(locale)] ?? {};
  }

  private tellListeners() {
    for (const listener of this.listeners) listener.notifyTranslationChange();
  }
}
