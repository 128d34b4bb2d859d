import { NavigationContainer } from '@react-navigation/native';
import { AppRegistry } from 'react-native';
import { builtInRealmSettings } from '../../config/builtInRealmSettings';
import labels from '../../config/labels';
import type { RealmSettingsDocument } from '../../config/realmSettings';
import { ProfileStack } from '../../src/app/navigator/ProfileStack';
import { createStackNavigator } from '../../src/app/navigator/StackNavigator';
import type { Http } from '../../src/foundation/http/Http';
import { SettingsContext } from '../../src/foundation/realm/SettingsContext';
import { DependencyManager } from '../../src/lib/store/core/DependencyManager';
import { createAppStore } from '../../src/lib/store/store';
import { $translation } from '../../src/localisation/service';
import { getActiveSceneName, goBack, navigatorRef } from '../../src/navigation/navigator';
import { onBackKey } from '../../src/platform/remote';
import { showRoot } from '../../src/platform/root';
import { navigateToEditor } from '../../src/views/Account/profileNavigation';

/** The profiles of an account. Tests answer for the platform. */
export { getActiveSceneName, navigateToEditor };

const ask = (method: string) => async (path: string, body?: unknown) => {
  const response = await fetch(path, {
    method,
    body: method === 'GET' ? undefined : JSON.stringify(body),
  });
  if (!response.ok) throw { response };
  return { parsedData: await response.json() };
};
DependencyManager.init({
  httpService: {
    baseUrl: '',
    get: ask('GET'),
    post: ask('POST'),
    put: ask('PUT'),
    delete: ask('DELETE'),
  } as unknown as Http,
  loggerService: { logMessage: async () => {} },
  realmService: { data: undefined },
});

onBackKey(() => {
  goBack();
  return true;
});

const Stack = createStackNavigator();
const maxAvailable = Number(new URLSearchParams(location.search).get('maxAvailable'));
const settings: RealmSettingsDocument = {
  ...builtInRealmSettings,
  profileConfiguration: { status: 'ALL', maxAvailable },
};

createAppStore();
await $translation.update(labels);
AppRegistry.registerComponent('App', () => () => (
  <SettingsContext value={settings}>
    <NavigationContainer ref={navigatorRef}>
      <Stack.Navigator>
        <Stack.Screen name="Profile" component={ProfileStack} />
      </Stack.Navigator>
    </NavigationContainer>
  </SettingsContext>
));
showRoot('App');
