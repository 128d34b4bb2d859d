import { createNavigatorFactory, TabRouter, useNavigationBuilder } from '@react-navigation/native';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import type { DrawerState } from '../../views/NavigationSidebar/SidebarWrapper';

interface Props {
  /** Renders the menu, which is always visible. */
  drawerContent(props: { state: DrawerState }): ReactNode;
  /** Width of the menu. By default, the width of the collapsed side menu. */
  drawerWidth?: number;
  /**
   * By default ("firstRoute"), the back key first returns to the navigator's first screen. With "none",
   * the key leaves the navigator at once.
   */
  backBehavior?: 'none' | 'firstRoute';
  children: ReactNode;
}

/**
 * A navigator whose screens are displayed next to a menu. Screens stay mounted once they have been
 * displayed, unless they have the option `unmountOnBlur`.
 */
function DrawerNavigator(allProps: Props) {
  const { drawerContent, drawerWidth: width = Styles.SIDEBAR_COLLAPSED, ...props } = allProps;
  const { state, descriptors, NavigationContent } = useNavigationBuilder(TabRouter, props);
  const [visited, setVisited] = useState<string[]>([]);
  const shown = state.routes[state.index]?.key ?? '';
  if (!visited.includes(shown)) setVisited([...visited, shown]);

  return (
    <NavigationContent>
      <View style={[styles.both, { backgroundColor: getTheme().BACKGROUND_COLOR }]}>
        {/* Render the menu first, so that it gets the focus while the screen has no controls. */}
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
