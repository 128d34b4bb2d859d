import { builtInRealmSettings } from '../../../config/builtInRealmSettings';
import type { RealmSettingsDocument } from '../../../config/realmSettings';
import { Platform } from '../../platform/Platform';
import { $http } from '../http/client';
import { $storage } from '../storage';
import { defaultTheme } from './defaultTheme';
import { Realm } from './Realm';
import type { RealmData } from './transform';

/** The settings of this client's own tenant. From the start it holds the built-in ones. */
export const $realm = new Realm({
  name: builtInRealmSettings.realm,
  defaultDataRaw: { ...builtInRealmSettings, paymentProviders: [] },
  defaultTheme,
  http: $http,
  storageProvider: $storage,
  useDynamicFonts: false,
  defaultLocale: Platform.locale(),
}) as Realm & { readonly data: RealmData; readonly dataRaw: RealmSettingsDocument };
