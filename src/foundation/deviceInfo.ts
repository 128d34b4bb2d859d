import { device } from '../platform/device';

/** Some sets must be asked before they tell; this one knows from the start. */
export const init = async () => {};
export const getModel = () => device.model;
export const getSystemVersion = () => device.systemVersion;
