/*
 * Runs the playlist screen in a real browser page with the real content reducer, while the tests
 * play the part of the server. A script in the page renders the playlist, records the requests
 * that it dispatches, and returns functions that answer them. openPlaylist wraps these functions,
 * so that a test can press keys, let videos arrive or fail, and then look at the focus, the texts
 * and the requests.
 */
import { expect, test } from 'vitest';
import { runInPage } from '../../../../test/runInPage';
import { withTelevision } from '../../../../test/television';
import { openTestPage } from '../../../../test/testPage';

withTelevision();

/** Functions with which a test completes the requests of a playlist's page, or lets them fail. */
interface Page {
  /**
   * Completes the request with the videos from number `first` to number `last`, and reports that the
   * playlist has more videos.
   */
  arrive(first: number, last: number): void;
  /**
   * Reports success, but with a playlist that has an id and nothing else.
   */
  arriveEmpty(): void;
  fail(): void;
  /** Lets the request for another playlist fail. The viewer has already left that playlist's page. */
  failOther(): void;
  /**
   * Stores a video with this id and a new title, as if it had been fetched by itself.
   */
  rename(id: number, title: string): void;
  /** Returns the types of the requests that were sent since the previous call. */
  takeRequests(): string[];
}

/**
 * Source text that is evaluated in the page, so it can't use imports or variables of this test. It
 * replaces store.dispatch to note each content request without its ten-character prefix, and to
 * keep the callback of the latest action. The answers use the original dispatch, so they are not
 * recorded and don't replace that callback. Video 3 is the one to which access is denied.
 */
const playlistInPage = `(async () => {
  const { createElement } = (await import('/@id/react')).default;
  const { render } = await import('/test/pages/focus.tsx');
  const { getStore } = await import('/src/lib/store/core/holder.ts');
  const { ContentActions } = await import('/src/lib/store/content/actions.ts');
  const { contentReducer } = await import('/src/lib/store/content/reducer.ts');
  const { Playlist } = await import('/src/screens/Main/Playlist/Playlist.tsx');

  const store = getStore();
  store.injectReducer('content', contentReducer);
  const { dispatch } = store;
  const requests = [];
  let respond;
  store.dispatch = (action) => {
    if (/^.Content. FETCH.*REQUEST/.test(action.type)) requests.push(action.type.slice(10));
    respond = action.payload?.callback;
    return dispatch(action);
  };
  const video = (id, title = 'Video ' + id) => ({
    ...{ id, title, type: 'VOD', duration: 60 },
    accessLevel: id === 3 ? 'DENIED' : 'GRANTED',
  });
  render(createElement(Playlist, { playlistId: 7 }));
  return {
    arrive(first, last) {
      const vods = Array.from({ length: last + 1 - first }, (_, index) => video(first + index));
      const paging = { lastSeen: String(last), moreDataAvailable: true };
      const description = 'Donaudampfschifffahrtsgesellschaftskapitän'.repeat(2);
      const playlist = { id: 7, title: 'After Dark', description, vods, paging };
      const paginatedBucketId = first > 1 ? 'PLAYLIST.7' : undefined;
      dispatch(ContentActions.fetchContentSuccess({ section: 'playlist', playlist, paginatedBucketId }));
      respond?.(true);
    },
    arriveEmpty() {
      dispatch(ContentActions.fetchContentSuccess({ section: 'playlist', playlist: { id: 7 } }));
      respond?.(true);
    },
    fail() {
      // Failures of further pages contain the id of the row. Before the first page, there is none.
      const [bucketId] = Object.keys(store.getState().content.buckets);
      dispatch(ContentActions.fetchContentFailure({ section: 'playlist', bucketId }));
      respond?.(false);
    },
    failOther: () => dispatch(ContentActions.fetchContentFailure({ section: 'playlist' })),
    rename: (id, title) => dispatch(ContentActions.fetchContentByIdSuccess(video(id, title))),
    takeRequests: () => requests.splice(0),
  };
})()`;

async function openPlaylist() {
  const television = await openTestPage();
  const playlist = await runInPage<Page>(television.page, playlistInPage);
  return {
    ...television,
    // The numbers are passed as an argument, because the function runs in the page and can't see
    // the variables of the test.
    arrive: (...videos: [number, number]) =>
      playlist.evaluate(({ arrive }, videos) => arrive(...videos), videos),
    arriveEmpty: () => playlist.evaluate(({ arriveEmpty }) => void arriveEmpty()),
    fail: () => playlist.evaluate(({ fail }) => void fail()),
    // The void drops the result of dispatch, which would otherwise be sent back from the page.
    failOther: () => playlist.evaluate(({ failOther }) => void failOther()),
    rename: (id: number, title: string) =>
      playlist.evaluate(({ rename }, [id, title]) => void rename(id, title), [id, title] as const),
    takeRequests: () => playlist.evaluate(({ takeRequests }) => takeRequests()),
  };
}

/**
 * Focus key of a video's card: its id and its index. Videos are numbered from 1, so card(1) ends
 * in -1-0.
 */
const card = (id: number) => `PLAYLIST_VIDEO_CARD-${id}-${id - 1}`;

test('a playlist loads itself if necessary, and displays each change of its videos', async () => {
  const { page, focus, arrive, rename, takeRequests } = await openPlaylist();
  expect(await takeRequests()).toEqual(['FETCH_REQUEST']);
  await arrive(1, 20);
  await page.getByText('After Dark').waitFor();
  await page.getByText('viewAll').waitFor();
  expect(await focus()).toBe(card(1));
  // The update arrives for a single video, not for the playlist, and the list must still display
  // it.
  await rename(2, 'Another title');
  await page.getByText('Another title').waitFor();
});

test('a locked video has a padlock', async () => {
  const { page, arrive } = await openPlaylist();
  await arrive(1, 3);
  await page.getByText('Video 3').waitFor();
  // Finds focusable elements that contain an svg. Video 3 must be the sole match.
  const locked = page.locator('[data-focus-key]', { has: page.locator('svg') });
  await expect.poll(() => locked.allInnerTexts()).toEqual([expect.stringContaining('Video 3')]);
});

test('the focus returns from the button to the video that had it before', async () => {
  const { press, focus, arrive } = await openPlaylist();
  await arrive(1, 20);
  await expect.poll(focus).toBe(card(1));
  for (const id of [1, 2, 3]) {
    // Up and Down are pressed in the left column, so the way back to the video can't depend on the
    // last key alone.
    await press('ArrowLeft', 'ArrowUp', 'ArrowDown');
    expect(await focus()).toContain('HERO_ACTIONS');
    await press('ArrowRight');
    expect(await focus()).toBe(card(id));
    // Moves on to the next video, so that the next round starts from another card.
    await press('ArrowDown');
  }
});

test('a word that is too long for its column is cut off and does not overlap the videos', async () => {
  const { page, arrive } = await openPlaylist();
  await arrive(1, 3);
  // The description is one long word without spaces, so it can't wrap at a space. Its right edge
  // must not pass the left edge of the first card.
  const text = await page.getByText('Donaudampf').boundingBox();
  const video = await page.locator(`[data-focus-key=${card(1)}]`).boundingBox();
  expect((text?.x ?? 0) + (text?.width ?? 0)).toBeLessThanOrEqual(video?.x ?? 0);
});

test('a playlist without videos has no play button', async () => {
  const { page, arrive } = await openPlaylist();
  // From 1 to 0 makes an empty list of videos, while the title still arrives.
  await arrive(1, 0);
  await page.getByText('After Dark').waitFor();
  expect(await page.getByText('viewAll').count()).toBe(0);
});

test('the next videos are requested once, and again after a failure, which removes no videos', async () => {
  const { press, focus, arrive, fail, takeRequests } = await openPlaylist();
  await arrive(1, 20);
  // Drops the request for the first page, so that later checks see requests for further pages
  // alone.
  await takeRequests();
  const goTo = async (id: number) => {
    while ((await focus()) !== card(id)) await press('ArrowDown');
  };
  // Of 20 videos, the 15th is still too far from the end to request more.
  await goTo(15);
  expect(await takeRequests()).toEqual([]);
  // The way to 17 passes 16, so the list shows that exactly one request was sent by then, not at
  // which of the two cards.
  await goTo(17);
  expect(await takeRequests()).toEqual(['FETCH_NEXT_PAGE_REQUEST']);
  await fail();
  expect(await focus()).toBe(card(17));
  // After the failure, one more step is enough to send the request again.
  await goTo(18);
  expect(await takeRequests()).toEqual(['FETCH_NEXT_PAGE_REQUEST']);
  // A first number above 1 marks the answer as a further page of the same row. The end is now at
  // 40, so 35 is too early for a request.
  await arrive(21, 40);
  await goTo(35);
  expect(await takeRequests()).toEqual([]);
});

test('a key press that requests more videos renders only the cards that lose and get the focus', async () => {
  const { context, page, press, focus, arrive, fail, takeRequests } = await openPlaylist();
  // With six videos, the focus is near the end from the start, and few cards have to be rendered.
  await arrive(1, 6);
  while ((await focus()) !== card(2)) await press('ArrowDown');
  // Ends the request that is already open, so that the measured key press sends a new one.
  await fail();
  await takeRequests();
  // Wait until all cards are rendered, so that moving the focus renders no new ones.
  await page.getByText('Video 6').waitFor({ state: 'attached' });
  const session = await context.newCDPSession(page);
  await session.send('Profiler.enable');
  // With callCount, the browser counts how often each function runs, here the components.
  await session.send('Profiler.startPreciseCoverage', { callCount: true });
  await press('ArrowDown');
  const { result } = await session.send('Profiler.takePreciseCoverage');
  expect(await takeRequests()).toEqual(['FETCH_NEXT_PAGE_REQUEST']);
  // Repeats the name of each component as often as it was called; the first range of a function
  // covers all of it. Two cards are expected, and neither the playlist nor the hero.
  const rendered = result
    .flatMap(({ functions }) => functions)
    .filter(({ functionName }) => /^(PlaylistVideoCard|Playlist|Hero)$/.test(functionName))
    .flatMap(({ functionName, ranges }) => Array(ranges[0]?.count).fill(functionName));
  expect(rendered).toEqual(['PlaylistVideoCard', 'PlaylistVideoCard']);
});

test.each(['fail', 'arriveEmpty'] as const)(
  'a playlist that failed to load can be requested again: %s',
  async (end) => {
    // The rest object keeps fail and arriveEmpty, so that the case can call one of them by its
    // name.
    const { page, press, focus, failOther, arrive, takeRequests, ...playlist } =
      await openPlaylist();
    await takeRequests();
    // This failure names no row and doesn't call the callback of the open request. The page must
    // keep waiting and not offer another try.
    await failOther();
    expect(await page.getByText(/tryAgain/i).count()).toBe(0);
    await playlist[end]();
    await page.getByText(/tryAgain/i).waitFor();
    // Enter goes to the focused element, so the test waits until there is one.
    await expect.poll(focus).toBeDefined();
    await press('Enter');
    expect(await takeRequests()).toEqual(['FETCH_REQUEST']);
    await arrive(1, 20);
    await expect.poll(focus).toBe(card(1));
  },
);
