import { expect, test } from 'vitest';
import { transformBucketToVideoInfo } from './cardViews';

test('the card of a locked video has no watch progress', () => {
  const watched = { id: 1, type: 'VOD', watchProgress: 60, duration: 60 } as const;
  expect(transformBucketToVideoInfo(watched)).toMatchObject({
    state: 'vod_ended',
    watchProgress: 60,
  });
  const locked = transformBucketToVideoInfo({ ...watched, accessLevel: 'DENIED' });
  expect(locked.state).toBe('locked');
  expect(locked).not.toHaveProperty('watchProgress');
});
