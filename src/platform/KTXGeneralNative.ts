import { television } from '../../config/build';
import type { Television } from '../../config/televisions';
import { isAndroid, isWebBased } from './detection';

/** Objects that the browsers of some devices add to `window`. */
interface DeviceWindow {
  VIZIO?: { exitApplication(): void };
}
const deviceWindow = globalThis as DeviceWindow;

const exits: Record<Television['exit'], () => void> = {
  // In a computer's browser, open the page that imitates a device's home screen. The client can be
  // started again from there.
  homeScreen: () => location.assign('/home-screen.html'),
  closing: () => globalThis.close(),
  goingBack: () => history.back(),
  tizen: () => globalThis.tizen?.application.getCurrentApplication().exit(),
  vizio: () => deviceWindow.VIZIO?.exitApplication(),
  nothing() {},
};

/**
 * Functions that close the client and set its background colour. Each device has its own way to do
 * this.
 */
export const KTXGeneralNative = {
  Module: {
    exitApp: exits[television.exit],

    /**
     * Sets the colour that is visible while the client renders nothing. Only has an effect where the
     * client runs in a device's browser.
     */
    setBackgroundColor(color: string) {
      if (isWebBased) document.body.style.backgroundColor = color;
      else if (isAndroid) console.warn('KTXGeneralNative.setBackgroundColor not implemented');
    },
  },
};
