import { information } from '../../../config/build';
import { getTheme } from '../../foundation/theme/theme';
import { ROUTE_NAMES, STACK_NAMES } from '../../navigation/routes';
import { isPlatformTvos } from '../../platform/detection';
import { Splash } from '../../screens/Splash/Splash';
import { AuthenticationStack } from './AuthenticationStack';
import { MainStack } from './MainStack';
import { ProfileStack } from './ProfileStack';
import { rootRouter } from './rootRouter';
import { createStackNavigator } from './StackNavigator';
import {
  AccountStack,
  AlertContainer,
  AppSwitcherInterstitial,
  LicenceSelection,
  Playlist,
  SearchContainer,
  Season,
  Upgrade,
  VideoPlayer,
  WelcomeScreen,
} from './screens';

const Root = createStackNavigator();

const initialRoute = information.isAppSwitcher
  ? STACK_NAMES.AppSwitcherInterstitial
  : STACK_NAMES.Splash;

/** The root navigator with all screens of the client. Viewers can't return to its splash screen. */
export const RootStack = () => (
  <Root.Navigator
    initialRouteName={initialRoute}
    router={rootRouter}
    cardStyle={{ backgroundColor: getTheme().BACKGROUND_COLOR }}
  >
    {/* Don't load this screen separately, because it is displayed while the other screens load. */}
    <Root.Screen name={STACK_NAMES.Splash} component={Splash} />
    {information.isAppSwitcher && (
      <Root.Screen name={STACK_NAMES.AppSwitcherInterstitial} component={AppSwitcherInterstitial} />
    )}
    <Root.Screen name={STACK_NAMES.Guest} component={WelcomeScreen} />
    <Root.Screen name={STACK_NAMES.Authentication} component={AuthenticationStack} />
    <Root.Screen name={STACK_NAMES.Profile} component={ProfileStack} />
    <Root.Screen name={STACK_NAMES.Main} component={MainStack} />
    <Root.Screen name={STACK_NAMES.Account} component={AccountStack} />
    <Root.Screen name={STACK_NAMES.Alert} component={AlertContainer} />
    <Root.Screen name={STACK_NAMES.Upgrade} component={Upgrade} />
    <Root.Screen name={STACK_NAMES.VideoPlayer} component={VideoPlayer} />
    <Root.Screen name={STACK_NAMES.Playlist} component={Playlist} />
    <Root.Screen name={STACK_NAMES.Season} component={Season} />
    <Root.Screen name={STACK_NAMES.LicenceSelection} component={LicenceSelection} />
    {/* On Apple TV, the search covers the menu, because the system's search field needs the whole
        width. */}
    {isPlatformTvos && <Root.Screen name={ROUTE_NAMES.Search} component={SearchContainer} />}
  </Root.Navigator>
);
