import {
  createNavigatorFactory,
  StackRouter,
  useNavigationBuilder,
} from '@react-navigation/native';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { STACK_NAMES } from '../../navigation/routes';

interface Props {
  initialRouteName?: string;
  /** Determines the routes after each navigation action. The default is `StackRouter`. */
  router?: typeof StackRouter;
  /** Style of the view around each screen, except for alerts. */
  cardStyle?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/**
 * Whether the screen below remains visible while a screen with this name is displayed. Only alerts are
 * transparent.
 */
const isTransparent = (name: string | undefined) => name === STACK_NAMES.Alert;

/**
 * A navigator that displays the topmost route. The routes below stay mounted. They are hidden, except
 * behind an alert.
 */
function StackNavigator({ router = StackRouter, cardStyle, ...props }: Props) {
  const { state, descriptors, NavigationContent } = useNavigationBuilder(router, props);
  const { index, routes } = state;
  return (
    <NavigationContent>
      {routes.map(({ key, name }, position) => {
        const isShown =
          position === index || (position === index - 1 && isTransparent(routes[index]?.name));
        return (
          <View
            key={key}
            style={[isShown ? styles.shown : styles.covered, !isTransparent(name) && cardStyle]}
          >
            {descriptors[key]?.render()}
          </View>
        );
      })}
    </NavigationContent>
  );
}

export const createStackNavigator = createNavigatorFactory(StackNavigator);

const styles = StyleSheet.create({
  shown: { position: 'absolute', inset: 0 },
  covered: { display: 'none' },
});
