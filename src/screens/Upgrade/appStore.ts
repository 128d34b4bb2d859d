import { isFireTV } from '../../foundation/identity';
import { $realm } from '../../foundation/realm/service';
import { device } from '../../platform/device';

const stores = {
  android: {
    app: 'ANDROID_TV',
    id: 'id',
    page: 'https://play.google.com/store/apps/details?id=',
  },
  ios: { app: 'APPLE_TV', id: 'appleId', page: 'https://apps.apple.com/app/id' },
  web: undefined,
};

function storeName() {
  if (isFireTV) return 'Amazon Store';
  return device.operatingSystem === 'ios' ? 'App Store' : 'Play Store';
}

/** Where the viewer gets a newer client, and how the client is called there. */
export function appStore() {
  const { appSettings, realmFullName } = $realm.dataRaw;
  const store = stores[device.operatingSystem];
  const entry = store && appSettings?.[store.app];
  const appId = store && entry?.[store.id];
  return {
    name: storeName(),
    appName: entry?.displayName || realmFullName || device.applicationName,
    /** The client's page; without one the viewer has to look for it in the store. */
    page: appId && !isFireTV ? store.page + appId : undefined,
  };
}
