import { configuration } from '../../config/build';
import { isAndroid, isWebBased } from './detection';

/** What the engines of single sets add to the page. */
interface SetWindow {
  VIZIO?: { exitApplication(): void };
}
const set = globalThis as SetWindow;

const closeWindow = () => globalThis.close();
// In a computer's browser the set has a home screen to go to, from which the client can be opened.
const goToHomeScreen = () => location.assign('/home-screen.html');

const exits: Record<string, () => void> = {
  androidtv: goToHomeScreen,
  firetv: goToHomeScreen,
  webos: closeWindow,
  xbox: closeWindow,
  hisense: closeWindow,
  tizen: () => globalThis.tizen?.application.getCurrentApplication().exit(),
  vizio: () => set.VIZIO?.exitApplication(),
  none: () => history.back(),
};

/** What a set does for the client as a whole. */
export const KTXGeneralNative = {
  Module: {
    /** Leaves the client. */
    exitApp: () => exits[configuration.PLATFORM]?.(),

    /** Colours what shows while the client draws nothing. */
    setBackgroundColor(color: string) {
      if (isWebBased) document.body.style.backgroundColor = color;
      else if (isAndroid) console.warn('KTXGeneralNative.setBackgroundColor not implemented');
    },
  },
};
