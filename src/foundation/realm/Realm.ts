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
  /** Whether fonts and languages follow each new document. */
  useDynamicFonts?: boolean;
  defaultLocale?: string;
}

/** What is kept on the device, as the keys name it. */
interface CacheEntry {
  KEY_DATA?: RealmData;
  KEY_LAST_UPDATED?: number;
  KEY_DATA_RAW?: RealmSettingsDocument;
  KEY_LOCALE?: string;
}

/** What readers count on in every document. */
const NEEDED = ['settings', 'realmLanguages', 'defaultRealmLanguage', 'paymentProviders'] as const;

/** A tenant's settings: fetched, kept on the device and told to whoever listens. */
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
    this._data = defaultDataRaw && this.read(defaultDataRaw);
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
  /** Whether neither the service nor the device's storage has provided settings in this run. */
  get isBuiltIn() {
    return this._dataRaw === this.defaultRealmData;
  }

  addListener(listener: RealmListener) {
    this.listeners.add(listener);
  }
  removeListener(listener: RealmListener) {
    this.listeners.delete(listener);
  }

  /** The value at a path such as "settings.LOGO". */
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
    if (!answer) throw new Error('The platform did not answer');
    return this.processRawData(this.withoutGaps(answer.parsedData));
  }

  processRawData(document: RealmSettingsDocument) {
    return this.update(this.read(document), document);
  }

  async update(data: RealmData, document: RealmSettingsDocument) {
    this.take(data, document);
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
      // The next start would mistake stored built-in settings for those of the service.
      if (!this.isBuiltIn) await this.storageProvider.set(Realm.KEY_ROOT, JSON.stringify(entry));
    } finally {
      // The settings are in force even when the device has no room to store them.
      this.tell();
    }
  }

  /** Takes up what the device kept, if anything. */
  async hydrate(): Promise<boolean> {
    const kept = await this.storageProvider.get(Realm.KEY_ROOT);
    if (!kept) return false;
    try {
      const entry: Required<CacheEntry> = JSON.parse(kept);
      // Read anew: it may come from an older client, or from a run in another language.
      this.take(this.read(entry.KEY_DATA_RAW), entry.KEY_DATA_RAW);
      this._lastUpdated = entry.KEY_LAST_UPDATED;
    } catch (error) {
      console.warn('The kept realm settings cannot be read', error);
      return false;
    }
    this.tell();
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

  private take(data: RealmData, document: RealmSettingsDocument) {
    const held = this._data;
    this._dataRaw = document;
    this._data =
      held && !this.useDynamicFonts
        ? {
            ...data,
            languages: held.languages,
            theme: { ...data.theme, fonts: held.theme.fonts },
          }
        : data;
  }

  /** One field that the service left open must not cost the others; a needed one stays as it is. */
  private withoutGaps(sent: RealmSettingsDocument): RealmSettingsDocument {
    const open = NEEDED.filter((name) => sent[name] === null);
    const held = Object.fromEntries(open.map((name) => [name, this._dataRaw?.[name]]));
    return { ...withoutNulls(sent), ...held };
  }

  private read(document: RealmSettingsDocument) {
    return transform(document, this.defaultTheme, this.activeLocale);
  }

  private tell() {
    for (const listener of this.listeners) listener.notifyRealmChange();
  }
}
