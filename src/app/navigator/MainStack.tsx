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

const drawMenu = ({ state }: { state: DrawerState }) => (
  <NodeContextWrapper>
    <MainStackSidebar state={state} />
  </NodeContextWrapper>
);

/** Loaded anew at each visit. */
const passing = { unmountOnBlur: true };

/** The main screens and the menu beside them. */
export const MainStack = () => (
  <Drawer.Navigator drawerContent={drawMenu}>
    <Drawer.Screen name={ROUTE_NAMES.Home} component={Home} />
    <Drawer.Screen name={ROUTE_NAMES.Browse} component={Browse} />
    <Drawer.Screen name={ROUTE_NAMES.Schedule} component={Schedule} options={passing} />
    <Drawer.Screen name={ROUTE_NAMES.CustomSection} component={CustomSection} options={passing} />
    <Drawer.Screen name={ROUTE_NAMES.LicenceTerms} component={LicenceTerms} options={passing} />
    {!isPlatformTvos && (
      <Drawer.Screen name={ROUTE_NAMES.Search} component={SearchContainer} options={passing} />
    )}
  </Drawer.Navigator>
);
