import { expect, test } from 'vitest';
import { KeySystems } from '../../constants';
import { licencesFrom } from './licences';

test('each licence is asked for with the headers of its key system, as they are by then', () => {
  let token = 'first';
  const { emeEnabled, drmSystems, licenseXhrSetup } = licencesFrom({
    widevine: { licenseServerUrl: '/widevine', headers: () => ({ Authorization: token }) },
    playReady: { licenseServerUrl: '/playready', headers: { Authorization: 'fixed' } },
  });
  expect(emeEnabled).toBe(true);
  expect(drmSystems).toEqual({
    [KeySystems.WIDEVINE]: { licenseUrl: '/widevine' },
    [KeySystems.PLAYREADY]: { licenseUrl: '/playready' },
  });

  const sent: string[][] = [];
  const request = {
    open: (...given: string[]) => sent.push(given),
    setRequestHeader: (...given: string[]) => sent.push(given),
  };
  const ask = (keySystem: string) =>
    licenseXhrSetup?.apply(undefined as never, [
      request as never,
      '/licence',
      { keySystem } as never,
      new Uint8Array(),
    ]);
  ask(KeySystems.WIDEVINE);
  token = 'second';
  ask(KeySystems.WIDEVINE);
  ask(KeySystems.PLAYREADY);
  expect(sent.filter(([name]) => name === 'Authorization').map(([, value]) => value)).toEqual([
    'first',
    'second',
    'fixed',
  ]);
});
