import { expect, test } from 'vitest';
import { $realm } from '../foundation/realm/service';
import { buttonColors } from './buttonColors';

test.each([
  ['#00adef', '#00adef'],
  ['#ffe600', '#ffe600'],
  ['#ffffff', '#333333'],
  ['#eeeeee', '#333333'],
])(
  'for a tenant with the colour %s, buttons are %s until they have the focus',
  async (PRIMARY_COLOR, resting) => {
    const { settings } = $realm.dataRaw;
    await $realm.processRawData({ ...$realm.dataRaw, settings: { ...settings, PRIMARY_COLOR } });
    expect(buttonColors('primary')).toEqual([resting, '#FFFFFF']);
  },
);
