import { createNavigatorFactory, TabRouter, useNavigationBuilder } from '@react-navigation/native';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import type { DrawerState } from '../../views/NavigationSidebar/SidebarWrapper';

interface Props {
  /** Draws the menu, which is always there. */
  drawerContent(props: { state: DrawerState }): ReactNode;
  children: ReactNode;
}

/** Screens beside a menu. Back leads to the first of them. */
function DrawerNavigator({ drawerContent, ...props }: Props) {
  const { state, descriptors, NavigationContent } = useNavigationBuilder(TabRouter, props);
  const [visited, setVisited] = useState<string[]>([]);
  const shown = state.routes[state.index]?.key ?? '';
  if (!visited.includes(shown)) setVisited([...visited, shown]);

  return (
    <NavigationContent>
      <View style={[styles.both, { backgroundColor: getTheme().BACKGROUND_COLOR }]}>
        {/* First, so that the focus finds a place there while a screen has none. */}
        <View style={styles.drawer}>{drawerContent({ state })}</View>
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
  drawer: { zIndex: 1, width: Styles.SIDEBAR_COLLAPSED, height: Styles.DEVICE_HEIGHT },
  scene: { flex: 1, overflow: 'visible' },
  covered: { display: 'none' },
});
