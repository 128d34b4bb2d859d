import { DefaultTheme, NavigationContainer, type NavigationState } from '@react-navigation/native';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { ErrorBoundary } from '../focus/ErrorBoundary';
import { getTheme, NavigationTheme } from '../foundation/theme/theme';
import { getStore } from '../lib/store/core/holder';
import { CurrentRouteActions } from '../lib/store/currentRoute';
import { useIsRTL } from '../localisation/context';
import { getCurrentRoute, navigatorRef } from '../navigation/navigator';
import { onUnclaimedBackKey } from '../platform/remote';
import { handleBackPress } from './handleBackPress';
import { createRootNavigator } from './navigator/RootNavigator';
import { initialRoute, screens } from './navigator/screens';
import { useDefaultPlatformEventReactions } from './useDefaultPlatformEventReactions';

const Root = createRootNavigator();
const theme = { ...DefaultTheme, ...NavigationTheme };

function noteRoute(state: NavigationState | undefined) {
  if (state) getStore()?.dispatch(CurrentRouteActions.setCurrentRoute(getCurrentRoute(state)));
}

/** The root of the screens: the one navigator that holds them all. */
export function AppContainer() {
  const direction = useIsRTL() ? 'rtl' : 'ltr';
  useDefaultPlatformEventReactions();
  useEffect(() => onUnclaimedBackKey(handleBackPress), []);
  return (
    <ErrorBoundary>
      <View
        testID="root"
        {...{ dir: direction }}
        style={[styles.root, { backgroundColor: getTheme().BACKGROUND_COLOR }]}
      >
        <NavigationContainer
          ref={navigatorRef}
          theme={theme}
          direction={direction}
          documentTitle={{ enabled: false }}
          onStateChange={noteRoute}
        >
          <Root.Navigator initialRouteName={initialRoute}>
            {Object.entries(screens).map(([name, component]) => (
              <Root.Screen key={name} name={name} component={component} />
            ))}
          </Root.Navigator>
        </NavigationContainer>
      </View>
    </ErrorBoundary>
  );
}

const styles = StyleSheet.create({ root: { height: '100%' } });
