import { builtInRealmSettings } from '../../../config/builtInRealmSettings';
import type { RealmSettingsDocument } from '../../../config/realmSettings';
import { Platform } from '../../platform/Platform';
import { $http } from '../http/client';
import { $storage } from '../storage';
import { defaultTheme } from './defaultTheme';
import { Realm } from './Realm';
import type { RealmData } from './transform';

/**
 * The settings of the tenant that this client was built for. These are the built-in settings until
 * others have been loaded.
 */
export const $realm = new Realm({
  name: builtInRealmSettings.realm,
  defaultDataRaw: { ...builtInRealmSettings, paymentProviders: [] },
  defaultTheme,
  http: $http,
  storageProvider: $storage,
  useDynamicFonts: false,
  defaultLocale: Platform.locale(),
}) as Realm & { readonly data: RealmData; readonly dataRaw: RealmSettingsDocument };
