import { NavigationContainer } from '@react-navigation/native';
import { AppRegistry } from 'react-native';
import { builtInRealmSettings } from '../../config/builtInRealmSettings';
import labels from '../../config/labels';
import { createStackNavigator } from '../../src/app/navigator/StackNavigator';
import { Button } from '../../src/components/Button';
import { FocusContextWrapper } from '../../src/focus/FocusContext';
import { ScreenContainer } from '../../src/focus/ScreenContainer';
import { SettingsContext } from '../../src/foundation/realm/SettingsContext';
import { createAppStore } from '../../src/lib/store/store';
import { TranslationContextProvider } from '../../src/localisation/context';
import { $translation } from '../../src/localisation/service';
import { navigatorRef } from '../../src/navigation/navigator';
import { STACK_NAMES } from '../../src/navigation/routes';
import { showRoot } from '../../src/platform/root';
import { AlertContainer } from '../../src/screens/Alert/Alert';
import { Overlay } from '../../src/views/Overlay/Overlay';
import { OverlayContextWrapper, useOverlay } from '../../src/views/Overlay/OverlayContext';

/** A screen with two buttons for alerts and overlays to lie over, and no service behind it. */
export const overlays: Partial<ReturnType<typeof useOverlay>> = {};

function Screen() {
  Object.assign(overlays, useOverlay());
  return (
    <ScreenContainer screenName={STACK_NAMES.Main}>
      <Button focusKey="ONE" text="One" forceFocus />
      <Button focusKey="TWO" text="Two" />
    </ScreenContainer>
  );
}

const Stack = createStackNavigator();

createAppStore();
await $translation.update(labels);
AppRegistry.registerComponent('App', () => () => (
  <SettingsContext value={builtInRealmSettings}>
    <TranslationContextProvider value={$translation.labels}>
      <FocusContextWrapper>
        <OverlayContextWrapper>
          <NavigationContainer ref={navigatorRef}>
            <Stack.Navigator cardStyle={{ backgroundColor: 'black' }}>
              <Stack.Screen name={STACK_NAMES.Main} component={Screen} />
              <Stack.Screen name={STACK_NAMES.Alert} component={AlertContainer} />
            </Stack.Navigator>
          </NavigationContainer>
          <Overlay />
        </OverlayContextWrapper>
      </FocusContextWrapper>
    </TranslationContextProvider>
  </SettingsContext>
));
showRoot('App');
