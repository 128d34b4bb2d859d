/*
 * Renders all routes that `rootRouter` keeps in its state, but lays out only the one at the
 * state's index.
 */
import { createNavigatorFactory, useNavigationBuilder } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { rootRouter } from './rootRouter';

interface Props {
  initialRouteName: string;
  children: ReactNode;
}

/** Shows the route in front. Those below keep what they hold, but are neither drawn nor reached. */
function RootNavigator(props: Props) {
  // The router alone decides which routes exist. Each route's key identifies its view, so a route
  // that gets covered and uncovered isn't mounted anew.
  const { state, descriptors, NavigationContent } = useNavigationBuilder(rootRouter, props);
  return (
    <NavigationContent>
      {state.routes.map(({ key }, index) => (
        <View key={key} style={index === state.index ? styles.front : styles.below}>
          {descriptors[key]?.render()}
        </View>
      ))}
    </NavigationContent>
  );
}

export const createRootNavigator = createNavigatorFactory(RootNavigator);

/**
 * Only the index counts, so a route below an alert is hidden too.
 */
const styles = StyleSheet.create({
  front: { position: 'absolute', inset: 0 },
  below: { display: 'none' },
});
