import { NavigationContainer } from '@react-navigation/native';
import type { ComponentType } from 'react';
import { AppRegistry } from 'react-native';
import { builtInRealmSettings } from '../../config/builtInRealmSettings';
import labels from '../../config/labels';
import { createStackNavigator } from '../../src/app/navigator/StackNavigator';
import { FocusContextWrapper } from '../../src/focus/FocusContext';
import { SettingsContext } from '../../src/foundation/realm/SettingsContext';
import { createAppStore } from '../../src/lib/store/store';
import { TranslationContextProvider } from '../../src/localisation/context';
import { $translation } from '../../src/localisation/service';
import { navigatorRef } from '../../src/navigation/navigator';
import { STACK_NAMES, type StackName } from '../../src/navigation/routes';
import { showRoot } from '../../src/platform/root';
import { AlertContainer } from '../../src/screens/Alert/Alert';
import { Overlay } from '../../src/views/Overlay/Overlay';
import { OverlayContextWrapper } from '../../src/views/Overlay/OverlayContext';

const Stack = createStackNavigator();

/** Renders a screen. Alerts, overlays and the other screens can be opened over it. */
export async function showScreen(
  screen: ComponentType,
  others: Partial<Record<StackName, ComponentType>> = {},
) {
  createAppStore();
  await $translation.update(labels);
  AppRegistry.registerComponent('App', () => () => (
    <SettingsContext value={builtInRealmSettings}>
      <TranslationContextProvider value={$translation.labels}>
        <FocusContextWrapper>
          <OverlayContextWrapper>
            <NavigationContainer ref={navigatorRef}>
              <Stack.Navigator cardStyle={{ backgroundColor: 'black' }}>
                <Stack.Screen name={STACK_NAMES.Main} component={screen} />
                <Stack.Screen name={STACK_NAMES.Alert} component={AlertContainer} />
                {Object.entries(others).map(([name, component]) => (
                  <Stack.Screen key={name} name={name} component={component} />
                ))}
              </Stack.Navigator>
            </NavigationContainer>
            <Overlay />
          </OverlayContextWrapper>
        </FocusContextWrapper>
      </TranslationContextProvider>
    </SettingsContext>
  ));
  showRoot('App');
}
