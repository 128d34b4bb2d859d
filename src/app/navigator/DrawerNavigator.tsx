import { createNavigatorFactory, TabRouter, useNavigationBuilder } from '@react-navigation/native';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import type { DrawerState } from '../../views/NavigationSidebar/SidebarWrapper';

interface Props {
  /** Draws the menu, which is always there. */
  drawerContent(props: { state: DrawerState }): ReactNode;
  /** How far the screens stand aside; the closed menu of the main screens unless given. */
  drawerWidth?: number;
  /** Whether back leaves them all at once, or leads to the first of them before. */
  backBehavior?: 'none' | 'firstRoute';
  children: ReactNode;
}

/** Screens beside a menu. */
function DrawerNavigator(given: Props) {
  const { drawerContent, drawerWidth: width = Styles.SIDEBAR_COLLAPSED, ...props } = given;
  const { state, descriptors, NavigationContent } = useNavigationBuilder(TabRouter, props);
  const [visited, setVisited] = useState<string[]>([]);
  const shown = state.routes[state.index]?.key ?? '';
  if (!visited.includes(shown)) setVisited([...visited, shown]);

  return (
    <NavigationContent>
      <View style={[styles.both, { backgroundColor: getTheme().BACKGROUND_COLOR }]}>
        {/* First, so that the focus finds a place there while a screen has none. */}
        <View style={[styles.drawer, { width }]}>{drawerContent({ state })}</View>
        {state.routes.map(({ key }) => {
          const isShown = key === shown;
          const { unmountOnBlur = false } = descriptors[key]?.options ?? {};
          if (!isShown && (unmountOnBlur || !visited.includes(key))) return null;
          return (
            <View key={key} style={isShown ? styles.scene : styles.covered}>
              {descriptors[key]?.render()}
            </View>
          );
        })}
      </View>
    </NavigationContent>
  );
}

export const createDrawerNavigator = createNavigatorFactory(DrawerNavigator);

const styles = StyleSheet.create({
  both: { flex: 1, flexDirection: 'row' },
  drawer: { zIndex: 1, height: Styles.DEVICE_HEIGHT },
  scene: { flex: 1, overflow: 'visible' },
  covered: { display: 'none' },
});
