import type { RealmSettingsDocument } from '../../../config/realmSettings';
import type { Http } from '../http/Http';
import { HTTPHeaders } from '../http/vocabulary';
import { type Storage, StorageKeys } from '../storage';
import { withoutNulls } from '../withoutNulls';
import type { RealmTheme } from './defaultTheme';
import { getLanguageFont } from './fonts';
import { type RealmData, transform } from './transform';

export interface RealmListener {
  notifyRealmChange(): void;
}

interface RealmOptions {
  name?: string;
  hostname?: string;
  storageProvider: Pick<Storage, 'get' | 'set'>;
  http: Pick<Http, 'get'>;
  defaultDataRaw?: RealmSettingsDocument;
  defaultTheme: RealmTheme;
  /**
   * Whether new settings also change the fonts and the list of languages. If false, the client keeps
   * those that it started with.
   */
  useDynamicFonts?: boolean;
  defaultLocale?: string;
}

/** The tenant's settings as they are stored on the device. */
interface CacheEntry {
  KEY_DATA?: RealmData;
  KEY_LAST_UPDATED?: number;
  KEY_DATA_RAW?: RealmSettingsDocument;
  KEY_LOCALE?: string;
}

/**
 * Fields of the settings that other code reads without checking whether they exist. If the service
 * sends null, their previous value is kept.
 */
const REQUIRED_FIELDS = [
  'settings',
  'realmLanguages',
  'defaultRealmLanguage',
  'paymentProviders',
] as const;

/**
 * Loads the settings of a tenant (realm) from the service, stores them on the device and notifies
 * listeners of changes.
 */
export class Realm {
  static readonly KEY_ROOT = '_REALM_SERVICE';
  static readonly KEY_DATA = 'KEY_DATA';
  static readonly KEY_DATA_RAW = 'KEY_DATA_RAW';
  static readonly KEY_LAST_UPDATED = 'KEY_LAST_UPDATED';
  static readonly KEY_LOCALE = 'KEY_LOCALE';

  readonly listeners = new Set<RealmListener>();
  readonly path: string;
  http: RealmOptions['http'];
  private readonly storageProvider: RealmOptions['storageProvider'];
  private readonly defaultRealmData: RealmSettingsDocument | undefined;
  private readonly defaultTheme: RealmTheme;
  private readonly useDynamicFonts: boolean;
  private activeLocale: string;
  private _data: RealmData | undefined;
  private _dataRaw: RealmSettingsDocument | undefined;
  private _lastUpdated: number | undefined;

  constructor(options: RealmOptions) {
    const { name, hostname, defaultDataRaw } = options;
    if (!name && !hostname) {
      throw new Error('Either realm name or app hostname must be provided.');
    }
    this.path = name ? `realm/${name}` : `domain/${hostname}`;
    this.http = options.http;
    this.storageProvider = options.storageProvider;
    this.defaultTheme = options.defaultTheme;
    this.useDynamicFonts = options.useDynamicFonts ?? true;
    this.activeLocale = options.defaultLocale ?? 'en_US';
    this.defaultRealmData = defaultDataRaw;
    this._dataRaw = defaultDataRaw;
    this._data = defaultDataRaw && this.convert(defaultDataRaw);
  }

  get data() {
    return this._data;
  }
  get dataRaw() {
    return this._dataRaw;
  }
  get lastUpdated() {
    return this._lastUpdated;
  }
  /**
   * Whether the client still uses its built-in settings, because none have been loaded from the service
   * or the device's storage yet.
   */
  get isBuiltIn() {
    return this._dataRaw === this.defaultRealmData;
  }

  addListener(listener: RealmListener) {
    this.listeners.add(listener);
  }
  removeListener(listener: RealmListener) {
    this.listeners.delete(listener);
  }

  /** Returns the value at a path in the settings, such as "settings.LOGO". */
  getDataRawForKey(path: string): unknown {
    let value: unknown = this._dataRaw;
    for (const key of path.split('.')) {
      if (!value) return value;
      value = Object.hasOwn(value, key) ? (value as Record<string, unknown>)[key] : undefined;
    }
    return value;
  }

  async fetch() {
    const authToken = await this.storageProvider.get(StorageKeys.AUTH_TOKEN);
    const answer = await this.http.get<RealmSettingsDocument>(`/realm-settings/${this.path}`, {
      useAuth: Boolean(authToken),
      worksWithoutSession: true,
      headers: { [HTTPHeaders.ACCEPT_LANGUAGE]: this.activeLocale },
    });
    if (!answer) throw new Error('The service did not answer');
    return this.processRawData(this.replaceNulls(answer.parsedData));
  }

  processRawData(document: RealmSettingsDocument) {
    return this.update(this.convert(document), document);
  }

  async update(data: RealmData, document: RealmSettingsDocument) {
    this.apply(data, document);
    await this.refreshCache();
    return this._data;
  }

  async refreshCache() {
    const entry: CacheEntry = {
      KEY_DATA: this._data,
      KEY_LAST_UPDATED: Date.now(),
      KEY_DATA_RAW: this._dataRaw,
      KEY_LOCALE: this.activeLocale,
    };
    try {
      // Don't store the built-in settings: at the next start, they would be mistaken for those of the
      // service.
      if (!this.isBuiltIn) await this.storageProvider.set(Realm.KEY_ROOT, JSON.stringify(entry));
    } finally {
      // Notify the listeners even if the settings can't be stored, because the client uses them
      // already.
      this.notifyListeners();
    }
  }

  /**
   * Loads the settings that are stored on the device. Returns false if there are none or if they can't
   * be read.
   */
  async hydrate(): Promise<boolean> {
    const stored = await this.storageProvider.get(Realm.KEY_ROOT);
    if (!stored) return false;
    try {
      const entry: Required<CacheEntry> = JSON.parse(stored);
      // Convert the settings again: they may have been stored by an older client, or while another
      // language was used.
      this.apply(this.convert(entry.KEY_DATA_RAW), entry.KEY_DATA_RAW);
      this._lastUpdated = entry.KEY_LAST_UPDATED;
    } catch (error) {
      console.warn('The stored realm settings cannot be read, so they are ignored', error);
      return false;
    }
    this.notifyListeners();
    return true;
  }

  async updateFonts(languageCode: string, languageRegion: string) {
    const document = this.useDynamicFonts ? this._dataRaw : this.defaultRealmData;
    if (!this._data || !this._dataRaw || !document) return;
    this.activeLocale = `${languageCode}_${languageRegion}`;
    this._data.theme.fonts = getLanguageFont({
      realmDataRaw: document,
      languageCode,
      languageRegion,
      theme: this.defaultTheme,
    });
    await this.refreshCache();
  }

  private apply(data: RealmData, document: RealmSettingsDocument) {
    const previous = this._data;
    this._dataRaw = document;
    this._data =
      previous && !this.useDynamicFonts
        ? {
            ...data,
            languages: previous.languages,
            theme: { ...data.theme, fonts: previous.theme.fonts },
          }
        : data;
  }

  /**
   * Removes fields that are null, so that one missing field doesn't make all settings unusable. If a
   * required field is null, its previous value is kept.
   */
  private replaceNulls(received: RealmSettingsDocument): RealmSettingsDocument {
    const nullFields = REQUIRED_FIELDS.filter((name) => received[name] === null);
    const previous = Object.fromEntries(nullFields.map((name) => [name, this._dataRaw?.[name]]));
    return { ...withoutNulls(received), ...previous };
  }

  private convert(document: RealmSettingsDocument) {
    return transform(document, this.defaultTheme, this.activeLocale);
  }

  private notifyListeners() {
    for (const listener of this.listeners) listener.notifyRealmChange();
  }
}
