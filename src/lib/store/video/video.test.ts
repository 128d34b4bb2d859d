import { setTimeout as sleep } from 'node:timers/promises';
import { expect, onTestFinished, test, vi } from 'vitest';
import { vttToJson } from '../../../foundation/webVtt';
import { ContentActions } from '../content/actions';
import { ContentApi } from '../content/api';
import { contentReducer } from '../content/reducer';
import { rememberWatchedFilm } from '../content/watchedFilms';
import { LiveEventActions } from '../liveEvent/actions';
import { serviceForTest, storeForTest } from '../testing';
import { UpNextActions } from '../upNext/actions';
import { upNextReducer } from '../upNext/reducer';
import { upNextSagas } from '../upNext/workflows';
import { VideoActions } from './actions';
import { getAnnotations } from './annotations';
import { VideoError } from './model';
import { videoReducer } from './reducer';
import { VideoSelectors } from './selectors';
import { VideoTransformers } from './streams';
import { videoSagas } from './workflows';

interface Title {
  id: number;
  type: string;
  accessLevel: string;
  live?: boolean;
}

/**
 * Creates a store with the video slice, connected to the demo service. `find` returns a title from
 * Home.
 */
async function createVideoStore() {
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const service = await serviceForTest();
  const store = storeForTest({
    reducers: { content: contentReducer, upNext: upNextReducer, video: videoReducer },
    workflows: [...videoSagas, ...upNextSagas],
  });
  const { body } = await service.demo.get('v4/content/home', { query: { bpp: '30', rpp: '20' } });
  const titles: Title[] = body.buckets.flatMap((row: { contentList: Title[] }) => row.contentList);
  const find = (fits: (title: Title) => boolean) => {
    const title = titles.find(fits);
    if (!title) throw new Error('Home contains no such title');
    return title;
  };
  const open = ({ id, type }: Pick<Title, 'id' | 'type'>, more: object = {}) =>
    store.dispatch(
      VideoActions.createVideoSessionRequest({
        sessionId: 1,
        videoId: id,
        videoType: type,
        ...more,
      }),
    );
  const session = () => VideoSelectors.getVideoSession(store.state(), 1);
  return { ...service, ...store, find, open, session };
}

const isOpenVideo = ({ type, accessLevel }: Title) => type === 'VOD' && accessLevel === 'GRANTED';
const isOpenEvent = ({ type, accessLevel, live }: Title) =>
  /LIVE/.test(type) && accessLevel === 'GRANTED' && live === true;

test('a session contains streams, chapters with thumbnails, and the next videos', async () => {
  const { requestLog, dispatch, find, next, open, session } = await createVideoStore();
  const video = find(isOpenVideo);
  open(video, { shouldFetchUpNext: true });
  expect(session()).toMatchObject({ isFetching: true, video: {} });
  await next(VideoActions.createVideoSessionSuccess);

  expect(session()).toMatchObject({
    identifier: { videoId: video.id, videoType: 'VOD' },
    isFetching: false,
    video: { id: video.id, hls: [{ url: expect.stringContaining('.m3u8') }, {}] },
  });
  const [first] = session()?.annotations ?? [];
  expect(first).toMatchObject({ position: 0, name: 'Opening', thumbnail: expect.any(String) });
  expect(session()?.upNext?.map(({ id }) => id)).toContain(video.id);
  expect(requestLog()).toContain(`GET /api/v2/vod/${video.id}?includePlaybackDetails=URL`);

  dispatch(ContentActions.favouriteContentSuccess({ ...video, type: 'VOD', favourite: true }));
  expect(session()?.video).toMatchObject({ favourite: true, hls: [{}, {}] });
});

test('a session keeps its video until the next one is loaded', async () => {
  const { dispatch, find, next, open, session } = await createVideoStore();
  const first = find(isOpenVideo);
  const second = find((title) => isOpenVideo(title) && title.id !== first.id);
  open(first);
  await next(VideoActions.createVideoSessionSuccess);
  const { id: videoId, type: videoType } = second;
  dispatch(VideoActions.updateVideoSessionRequest({ sessionId: 1, videoId, videoType }));
  expect(session()).toMatchObject({ isFetching: false, video: { id: first.id, hls: [{}, {}] } });
  await next(VideoActions.createVideoSessionSuccess);
  expect(session()).toMatchObject({ isFetching: false, video: { id: videoId, hls: [{}, {}] } });
});

test('an ended session is removed, and its pending responses are ignored', async () => {
  const { demo, dispatch, find, next, open, state } = await createVideoStore();
  const video = find(isOpenVideo);
  const neighbours = (sessionId: number) =>
    UpNextActions.fetchRequest({ sessionId, videoId: video.id });
  open(video, { sessionId: 2, shouldFetchUpNext: true });
  await next(VideoActions.createVideoSessionSuccess);

  demo.world.faults.add({ path: '/api/*', delay: 50 });
  open(video);
  dispatch(neighbours(1));
  dispatch(VideoActions.endVideoSession({ sessionId: 1 }));
  await new Promise((resolve) => setTimeout(resolve, 300));
  expect(Object.keys(state().video?.sessions ?? {})).toEqual(['2']);
  expect(Object.keys(state().upNext ?? {})).toEqual(['2']);
});

test('a session can be reloaded, even after a failure', async () => {
  const { requestLog, demo, dispatch, find, next, open, sent, session } = await createVideoStore();
  open(find(isOpenVideo));
  await next(VideoActions.createVideoSessionSuccess);
  const reload = (sessionId: number) =>
    dispatch(VideoActions.reloadVideoSessionRequest({ sessionId }));

  demo.world.faults.add({ path: '/api/playback/*', status: 503, body: {}, times: 1 });
  reload(1);
  expect(session()?.isFetching).toBe(true);
  await next(VideoActions.reloadVideoSessionFailure);
  expect(session()).toMatchObject({ isFetching: false, error: VideoError.NO_HLS_URL });
  // The log must not contain the response, because its URL gives anyone access to the streams.
  expect(console.warn).toHaveBeenCalledWith(expect.any(String), { status: 503 });

  reload(1);
  await next(VideoActions.reloadVideoSessionSuccess);
  expect(session()).toMatchObject({ isFetching: false, video: { hls: [{}, {}] } });
  expect(session()).not.toHaveProperty('error');

  const before = [requestLog().length, sent.length];
  reload(2);
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect([requestLog().length, sent.length - 1]).toEqual(before);
});

test.each<[string, (title: Title) => boolean]>([
  ['a locked title', ({ type, accessLevel }) => type === 'VOD' && accessLevel === 'DENIED'],
  ['a series', ({ type }) => type === 'VOD_SERIES' || type === 'SERIES'],
])('%s opens no session, and no stream is requested', async (_, fits) => {
  const { requestLog, find, next, open, session } = await createVideoStore();
  open(find(fits));
  const { error } = await next(VideoActions.createVideoSessionFailure);
  expect(error).toBe(VideoError.NO_ACCESS);
  expect(session()).toMatchObject({ isFetching: false, error: 0 });
  expect(requestLog().join()).not.toMatch(/stream|playback/);
});

test.each<[string, string, (title: Title) => boolean, object | undefined]>([
  ['a film', '/api/v2/vod/*', isOpenVideo, { status: 404 }],
  ['the streams of a film', '/api/playback/*', isOpenVideo, { status: 404 }],
  ['the streams of an event, which may not exist yet', '/api/playback/*', isOpenEvent, undefined],
])('the callback receives the failure of a missing title: %s', async (_, path, fits, failure) => {
  const { demo, find, next, open } = await createVideoStore();
  demo.world.faults.add({ path, status: 404, body: {} });
  const callback = vi.fn();
  open(find(fits), { callback });
  await next(VideoActions.createVideoSessionFailure);
  await vi.waitFor(() => expect(callback).toHaveBeenCalledWith(false, failure));
});

test('a session can be opened for an upcoming event, but not reloaded', async () => {
  const { dispatch, find, next, open, session } = await createVideoStore();
  open(
    find(({ type, live, accessLevel }) => /LIVE/.test(type) && !live && accessLevel === 'GRANTED'),
  );
  await next(VideoActions.createVideoSessionSuccess);
  expect(session()).toMatchObject({ isFetching: false, streamInfo: {} });
  expect(session()?.error).toBeUndefined();
  dispatch(VideoActions.reloadVideoSessionRequest({ sessionId: 1 }));
  const { error } = await next(VideoActions.reloadVideoSessionFailure);
  expect(error).toBe(VideoError.NO_HLS_URL);
});

test('a session fails if its event has gone on air while the service had no streams for it', async () => {
  const { demo, dispatch, find, next, open, session } = await createVideoStore();
  const event = find(
    ({ type, live, accessLevel }) => /LIVE/.test(type) && !live && accessLevel === 'GRANTED',
  );
  demo.world.faults.add({ path: '/api/playback/*', delay: 50 });
  open(event);
  await next(ContentActions.fetchContentByIdSuccess);
  dispatch(LiveEventActions.addedEvent({ id: event.id }));
  await next(VideoActions.createVideoSessionFailure);
  expect(session()).toMatchObject({ isFetching: false, error: VideoError.NO_HLS_URL });
});

test('the stream of a live event is requested from its start', async () => {
  const { requestLog, find, next, open } = await createVideoStore();
  open(find(isOpenEvent));
  await next(VideoActions.createVideoSessionSuccess);
  expect(requestLog().at(-1)).toMatch(/^GET \/api\/playback\/live\/.*&dvr=true$/);
});

test('a video plays without chapters, but not without playback details', async () => {
  const { demo, find, next, open, session } = await createVideoStore();
  const video = find(isOpenVideo);
  const startTimeout = AbortSignal.timeout;
  vi.spyOn(AbortSignal, 'timeout').mockImplementation((delay) =>
    startTimeout(delay < 10_000 ? 0 : delay),
  );
  for (const fault of [{ status: 404 }, { delay: 60_000 }]) {
    demo.world.faults.add({ path: '/media/texts/*', ...fault });
    open(video);
    await next(VideoActions.createVideoSessionSuccess);
    expect(session()?.annotations).toBeUndefined();
    demo.world.faults.clear();
  }

  demo.world.faults.add({ path: '/api/playback/*', drop: true });
  open(video);
  const { error } = await next(VideoActions.createVideoSessionFailure);
  expect(error).toBe(VideoError.NO_HLS_URL);
});

test('an error handler can replace chapters that fail to load', async () => {
  const away = () => Promise.reject(new Error('away'));
  const tracks = { chaptersUrl: 'c.vtt', thumbnailsUrl: 't.vtt' };
  expect(await getAnnotations({ ...tracks, errorHandler: () => [] }, away)).toEqual([]);
  await expect(getAnnotations(tracks, away)).rejects.toThrow('away');
});

test('playback details in the older format are converted to the newer one', () => {
  const drm = { url: 'https://licence.test', jwtToken: 't', keySystems: ['WIDEVINE'] };
  const single = {
    hls: { url: 'a.m3u8', drm },
    hlsUrl: 'b.m3u8',
    dash: null,
    tracks: { chaptersUrl: 'c.vtt', thumbnailsUrl: 't.vtt' },
    duration: 60,
  };
  expect(VideoTransformers.normalizeStreamData(single)).toEqual({
    hls: [{ url: 'a.m3u8', drm }],
    annotations: { titles: 'c.vtt', thumbnails: 't.vtt' },
    legacy: { duration: 60 },
  });
  const list = { hls: [{ url: 'a.m3u8' }], thumbnailsPreview: 'x' };
  expect(VideoTransformers.normalizeStreamData(list)).toBe(list);
  const sparse = { ...list, dash: null } as object;
  expect(VideoTransformers.normalizeStreamData(sparse)).toEqual(list);
});

test('cues are parsed with and without hours, settings, notes and several lines', async () => {
  const text = `WEBVTT

NOTE nothing

first
00:01:05.900 --> 00:02:00.000 line:0
One
Two

02:05 --> 02:10`;
  expect(await vttToJson(text)).toEqual([
    { start: 65_000, end: 120_000, part: ['One', 'Two'] },
    { start: 125_000, end: 130_000, part: [] },
  ]);
  await expect(vttToJson('<html>')).rejects.toEqual({ error: 'invalid vtt string' });
});

test('Windows line endings are supported', async () => {
  const text =
    'WEBVTT\r\n\r\n00:00 --> 00:05\r\nstill-1.jpg\r\n\r\n00:05 --> 00:09\r\nstill-2.jpg\r\n';
  expect((await vttToJson(text)).map(({ part }) => part)).toEqual([
    ['still-1.jpg'],
    ['still-2.jpg'],
  ]);
});

test('the rows of begun films are reloaded as soon as the service sends the position of the last one', async () => {
  const { demo, dispatch, find, open, requestLog, sent } = await createVideoStore();
  const { id } = find(isOpenVideo);
  const record = `GET /api/v2/vod/${id}`;
  const countRequests = () => requestLog().filter((request) => request === record).length;
  const leave = async (watchProgress: number, olderResponses: number) => {
    rememberWatchedFilm(id, 0, watchProgress);
    const path = `/api/v2/vod/${id}`;
    const response = (position: number) => ({
      ...{ method: 'GET', path, status: 200 },
      body: { id, type: 'VOD', accessLevel: 'GRANTED', watchProgress: position },
    });
    demo.world.faults.clear();
    if (olderResponses > 0) demo.world.faults.add({ ...response(0), times: olderResponses });
    demo.world.faults.add(response(watchProgress));
    const video = await ContentApi.getById({ id, type: 'VOD' });
    dispatch(ContentActions.fetchContentByIdSuccess(video));
    dispatch(VideoActions.pollPosition({ id }));
  };
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  onTestFinished(() => void vi.useRealTimers());
  const countReloads = () =>
    sent.filter(({ type }) => type === ContentActions.renewRowsRequest.type).length;
  /** Lets the time until the next request pass, and returns the number of requests so far. */
  const wait = async () => {
    await vi.advanceTimersByTimeAsync(8000);
    // This timer isn't a fake one: the service needs a moment to respond.
    await sleep(200);
    return [countRequests(), countReloads()];
  };

  await leave(60, 0);
  expect(await wait()).toEqual([1, 0]);
  await leave(120, 2);
  expect(await wait()).toEqual([3, 0]);
  expect(await wait()).toEqual([4, 1]);
  expect(await wait()).toEqual([4, 1]);

  await leave(180, 1);
  open({ id, type: 'VOD' });
  expect(await wait()).toEqual([5, 1]);
});
