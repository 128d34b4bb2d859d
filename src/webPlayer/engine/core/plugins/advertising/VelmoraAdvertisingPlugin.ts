import { sameNames } from '../../../../../foundation/sameNames';
import { addConfig, plugin } from '../../config';
import { type ScheduleConfig, ScheduledAdvertisingPlugin } from './ScheduledAdvertisingPlugin';

export const VelmoraAdvertisingEvents = sameNames('CUE_POINTS_CHANGED');

/** For the advertisements that the service itself puts into its streams. */
export class VelmoraAdvertisingPlugin extends ScheduledAdvertisingPlugin {}

export const isVelmoraAdvertisingPlugin = (plugin: object) =>
  plugin instanceof VelmoraAdvertisingPlugin;

export const addVelmoraAdvertising = (config: ScheduleConfig = {}) =>
  addConfig({
    plugins: [plugin({ name: 'advertising', Plugin: VelmoraAdvertisingPlugin, config })],
  });
