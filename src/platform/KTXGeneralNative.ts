import { television } from '../../config/build';
import type { Television } from '../../config/televisions';
import { isAndroid, isWebBased } from './detection';

/** What the engines of single sets add to the page. */
interface SetWindow {
  VIZIO?: { exitApplication(): void };
}
const set = globalThis as SetWindow;

const exits: Record<Television['exit'], () => void> = {
  // In a computer's browser the set has a home screen to go to, from which the client can be opened.
  homeScreen: () => location.assign('/home-screen.html'),
  closing: () => globalThis.close(),
  goingBack: () => history.back(),
  tizen: () => globalThis.tizen?.application.getCurrentApplication().exit(),
  vizio: () => set.VIZIO?.exitApplication(),
  nothing() {},
};

/** What a set does for the client as a whole. */
export const KTXGeneralNative = {
  Module: {
    /** Leaves the client. */
    exitApp: exits[television.exit],

    /** Colours what shows while the client draws nothing. */
    setBackgroundColor(color: string) {
      if (isWebBased) document.body.style.backgroundColor = color;
      else if (isAndroid) console.warn('KTXGeneralNative.setBackgroundColor not implemented');
    },
  },
};
