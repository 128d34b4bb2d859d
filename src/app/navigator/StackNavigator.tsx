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
  /** Says where actions lead; the usual stack unless given. */
  router?: typeof StackRouter;
  /** Behind every screen of the stack. */
  cardStyle?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** The alert is glass: what was there before stays in sight. */
const isSeenThrough = (name: string | undefined) => name === STACK_NAMES.Alert;

/** Shows the route in front. Those below keep what they hold, but are neither drawn nor reached. */
function StackNavigator({ router = StackRouter, cardStyle, ...props }: Props) {
  const { state, descriptors, NavigationContent } = useNavigationBuilder(router, props);
  const { index, routes } = state;
  return (
    <NavigationContent>
      {routes.map(({ key, name }, place) => {
        const isShown =
          place === index || (place === index - 1 && isSeenThrough(routes[index]?.name));
        return (
          <View
            key={key}
            style={[isShown ? styles.shown : styles.covered, !isSeenThrough(name) && cardStyle]}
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
