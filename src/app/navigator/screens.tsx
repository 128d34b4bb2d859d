import { type ComponentType, lazy } from 'react';
import { information } from '../../../config/build';
import { STACK_NAMES } from '../../navigation/routes';
import { Home } from '../../screens/Main/Home/Home';
import { NotYet } from '../../screens/NotYet/NotYet';
import { Splash } from '../../screens/Splash/Splash';

const Upgrade = lazy(async () => ({
  default: (await import('../../screens/Upgrade/Upgrade')).Upgrade,
}));
const AppSwitcherInterstitial = lazy(async () => ({
  default: (await import('../../screens/AppSwitcherInterstitial/AppSwitcherInterstitial'))
    .AppSwitcherInterstitial,
}));

/** The root routes. Screens that most viewers never see are loaded when they are shown. */
export const screens: Partial<Record<string, ComponentType>> = {
  [STACK_NAMES.Splash]: Splash,
  ...(information.isAppSwitcher && {
    [STACK_NAMES.AppSwitcherInterstitial]: AppSwitcherInterstitial,
  }),
  [STACK_NAMES.Guest]: NotYet,
  [STACK_NAMES.Authentication]: NotYet,
  [STACK_NAMES.Profile]: NotYet,
  [STACK_NAMES.Main]: Home,
  [STACK_NAMES.VideoPlayer]: NotYet,
  [STACK_NAMES.LicenceSelection]: NotYet,
  [STACK_NAMES.Upgrade]: Upgrade,
};

export const initialRoute = information.isAppSwitcher
  ? STACK_NAMES.AppSwitcherInterstitial
  : STACK_NAMES.Splash;
