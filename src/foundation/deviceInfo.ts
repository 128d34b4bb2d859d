import { device } from '../platform/device';

/**
 * Some sets must be asked before they tell; this one knows from the start.
 * @public For the start on such sets.
 */
export const init = async () => {};
/** @public For reports that name the set as its maker does. */
export const getModel = () => device.model;
export const getSystemVersion = () => device.systemVersion;
