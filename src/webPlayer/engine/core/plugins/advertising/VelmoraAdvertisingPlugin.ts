import { stringEnum } from '../../../../../foundation/stringEnum';
import { addConfig, plugin } from '../../config';
import { type ScheduleConfig, ScheduledAdvertisingPlugin } from './ScheduledAdvertisingPlugin';

export const VelmoraAdvertisingEvents = stringEnum('CUE_POINTS_CHANGED');

/**
 * Reports the advertisement breaks of streams into which the streaming service itself has put
 * advertisements.
 */
export class VelmoraAdvertisingPlugin extends ScheduledAdvertisingPlugin {}

export const isVelmoraAdvertisingPlugin = (plugin: object) =>
  plugin instanceof VelmoraAdvertisingPlugin;

export const addVelmoraAdvertising = (config: ScheduleConfig = {}) =>
  addConfig({
    plugins: [plugin({ name: 'advertising', Plugin: VelmoraAdvertisingPlugin, config })],
  });
