/*
 * Sets up the main screens beside a side menu that receives the drawer's state and can so tell
 * which route is displayed. Home and Browse stay mounted after their first visit, while the other
 * screens are unmounted as soon as they are left. Search is one of these screens except on Apple
 * TV, where `RootStack` registers the same route name at the root.
 */
import { ROUTE_NAMES } from '../../navigation/routes';
import { isPlatformTvos } from '../../platform/detection';
import { NodeContextWrapper } from '../../views/NavigationSidebar/NodeContext';
import type { DrawerState } from '../../views/NavigationSidebar/SidebarWrapper';
import { createDrawerNavigator } from './DrawerNavigator';
import {
  Browse,
  CustomSection,
  Home,
  LicenceTerms,
  MainStackSidebar,
  Schedule,
  SearchContainer,
} from './screens';

const Drawer = createDrawerNavigator();

/**
 * The drawer calls this as a plain function, so a hook used directly in it would run as part of
 * the drawer's own render.
 */
const renderMenu = ({ state }: { state: DrawerState }) => (
  <NodeContextWrapper>
    <MainStackSidebar state={state} />
  </NodeContextWrapper>
);

/** Options of a screen that starts from the beginning at each visit. */
const remounted = { unmountOnBlur: true };

/** The main screens, next to the side menu. */
export const MainStack = () => (
  <Drawer.Navigator drawerContent={renderMenu}>
    <Drawer.Screen name={ROUTE_NAMES.Home} component={Home} />
    <Drawer.Screen name={ROUTE_NAMES.Browse} component={Browse} />
    <Drawer.Screen name={ROUTE_NAMES.Schedule} component={Schedule} options={remounted} />
    <Drawer.Screen name={ROUTE_NAMES.CustomSection} component={CustomSection} options={remounted} />
    <Drawer.Screen name={ROUTE_NAMES.LicenceTerms} component={LicenceTerms} options={remounted} />
    {!isPlatformTvos && (
      <Drawer.Screen name={ROUTE_NAMES.Search} component={SearchContainer} options={remounted} />
    )}
  </Drawer.Navigator>
);
