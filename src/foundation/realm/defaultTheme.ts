import { services } from '../../../config/build';
import { absolute } from '../../platform/address';

const font = (name: string) => absolute(`${services.images}/velmora-web/assets/fonts/${name}`);

const colors = {
  primary: '#0076C0',
  secondary: '#FFFFFF',
  tertiary: '#272727',
  background: '#000000',
  splashBackground: '#000000',
  epg: '#10253D',
};

/**
 * Default colours and fonts. This client uses `defaultTheme` instead, because it doesn't contain the
 * font Poppins.
 */
export const DEFAULT_THEME = {
  colors,
  fonts: {
    primaryUrl: font('poppins-bold-webfont'),
    secondaryUrl: font('Roboto-Regular'),
    secondaryBoldUrl: font('Roboto-Bold'),
    tertiaryUrl: font('robotocondensed-bold-webfont'),
  },
};
export type RealmTheme = typeof DEFAULT_THEME;

/**
 * Colours and fonts that are used where the tenant doesn't set any. The client contains these fonts,
 * except for the tertiary one.
 */
export const defaultTheme: RealmTheme = {
  colors,
  fonts: {
    primaryUrl: font('Roboto-Regular'),
    secondaryUrl: font('Roboto-Medium'),
    secondaryBoldUrl: font('Roboto-Bold'),
    tertiaryUrl: font('RobotoCondensed-Bold'),
  },
};
