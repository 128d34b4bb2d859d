import { device } from '../platform/device';

/**
 * Loads the facts about the device. Does nothing here, because they are known from the start.
 * @public For devices that only report these facts asynchronously.
 */
export const init = async () => {};
/**
 * Returns the model of the device as the manufacturer names it.
 * @public For reports about the device.
 */
export const getModel = () => device.model;
export const getSystemVersion = () => device.systemVersion;
