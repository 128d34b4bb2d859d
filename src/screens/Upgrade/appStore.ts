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

/** Returns the app store in which the viewer can update the client, and the client's name there. */
export function appStore() {
  const { appSettings, realmFullName } = $realm.dataRaw;
  const store = stores[device.operatingSystem];
  const entry = store && appSettings?.[store.app];
  const appId = store && entry?.[store.id];
  return {
    name: storeName(),
    appName: entry?.displayName || realmFullName || device.applicationName,
    /**
     * URL of the client's page in the app store. Without a URL, the viewer has to search for the client
     * there.
     */
    page: appId && !isFireTV ? store.page + appId : undefined,
  };
}
