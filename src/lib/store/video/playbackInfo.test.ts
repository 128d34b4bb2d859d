import { expect, test, vi } from 'vitest';
import { Http } from '../../../foundation/http/Http';
import type { Send } from '../../../foundation/http/steps';
import { MemoryStorageProvider } from '../../../foundation/storage';
import { DependencyManager } from '../core/DependencyManager';
import { VideoApi } from './playbackInfo';

test.each([
  ['the service itself', 'http://tv.test:8084/playback/1', 'Bearer token'],
  ['another host with HTTPS', 'https://streams.test/1', 'Bearer token'],
  ['another host without HTTPS', 'http://streams.test/1', undefined],
  ['another service on the same host', 'http://tv.test/1', undefined],
  ['a host that looks like the service', 'http://tv.test:8084@streams.test/1', undefined],
])('whether a request to %s contains the token', async (_, address, authorisation) => {
  const storageProvider = MemoryStorageProvider();
  await storageProvider.set('authToken', 'token');
  const driver = vi.fn<Send>(async () => Response.json({ hls: [] }));
  const httpService = new Http({ baseUrl: 'http://tv.test:8084/api/v2', storageProvider, driver });
  DependencyManager.init({ httpService } as never);
  expect(await VideoApi.getPlaybackInfo({ id: 1, type: 'VOD' }, address)).toEqual({ hls: [] });
  const [path, { headers } = {}] = driver.mock.lastCall ?? [];
  expect(path).toBe(address);
  expect(headers?.Authorization).toBe(authorisation);
});
