import { NavigationContainer } from '@react-navigation/native';
import { AppRegistry } from 'react-native';
import { builtInRealmSettings } from '../../config/builtInRealmSettings';
import type { RealmSettingsDocument } from '../../config/realmSettings';
import { ProfileStack } from '../../src/app/navigator/ProfileStack';
import { createStackNavigator } from '../../src/app/navigator/StackNavigator';
import { SettingsContext } from '../../src/foundation/realm/SettingsContext';
import { createAppStore } from '../../src/lib/store/store';
import { getActiveSceneName, goBack, navigatorRef } from '../../src/navigation/navigator';
import { onBackKey } from '../../src/platform/remote';
import { showRoot } from '../../src/platform/root';
import './service';

export { getActiveSceneName };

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
