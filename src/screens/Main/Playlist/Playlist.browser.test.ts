import type { JSHandle } from 'playwright-core';
import { expect, test } from 'vitest';
import { openScene } from '../../../../test/scene';
import { withTelevision } from '../../../../test/television';

withTelevision();

/** The page of a playlist, without a service behind it: tests say what arrives. */
interface Page {
  /** The videos from one number to another, of which there are more. */
  arrive(first: number, last: number): void;
  arriveEmpty(): void;
  fail(): void;
  /** Another playlist, which the viewer left before it was there. */
  failOther(): void;
  rename(id: number, title: string): void;
  /** What was asked for since the last call. */
  asked(): string[];
}

// As text, since the test runner rewrites imports that it sees.
const playlistInPage = `(async () => {
  const { createElement } = (await import('/@id/react')).default;
  const { draw } = await import('/test/pages/focus.tsx');
  const { getStore } = await import('/src/lib/store/core/holder.ts');
  const { ContentActions } = await import('/src/lib/store/content/actions.ts');
  const { contentReducer } = await import('/src/lib/store/content/reducer.ts');
  const { Playlist } = await import('/src/screens/Main/Playlist/Playlist.tsx');

  const store = getStore();
  store.injectReducer('content', contentReducer);
  const { dispatch } = store;
  const asked = [];
  let tell;
  store.dispatch = (action) => {
    if (/^.Content. FETCH.*REQUEST/.test(action.type)) asked.push(action.type.slice(10));
    tell = action.payload?.callback;
    return dispatch(action);
  };
  const video = (id, title = 'Video ' + id) => ({
    ...{ id, title, type: 'VOD', duration: 60 },
    accessLevel: id === 3 ? 'DENIED' : 'GRANTED',
  });
  draw(createElement(Playlist, { playlistId: 7 }));
  return {
    arrive(first, last) {
      const vods = Array.from({ length: last + 1 - first }, (_, index) => video(first + index));
      const paging = { lastSeen: String(last), moreDataAvailable: true };
      const description = 'Donaudampfschifffahrtsgesellschaftskapitän'.repeat(2);
      const playlist = { id: 7, title: 'After Dark', description, vods, paging };
      const paginatedBucketId = first > 1 ? 'PLAYLIST.7' : undefined;
      dispatch(ContentActions.fetchContentSuccess({ section: 'playlist', playlist, paginatedBucketId }));
      tell?.(true);
    },
    arriveEmpty() {
      dispatch(ContentActions.fetchContentSuccess({ section: 'playlist', playlist: { id: 7 } }));
      tell?.(true);
    },
    fail() {
      // Only more of a playlist is asked for by its row.
      const [bucketId] = Object.keys(store.getState().content.buckets);
      dispatch(ContentActions.fetchContentFailure({ section: 'playlist', bucketId }));
      tell?.(false);
    },
    failOther: () => dispatch(ContentActions.fetchContentFailure({ section: 'playlist' })),
    rename: (id, title) => dispatch(ContentActions.fetchContentByIdSuccess(video(id, title))),
    asked: () => asked.splice(0),
  };
})()`;

async function openPlaylist() {
  const set = await openScene();
  const playlist = (await set.page.evaluateHandle(playlistInPage)) as JSHandle<Page>;
  return {
    ...set,
    arrive: (...videos: [number, number]) =>
      playlist.evaluate(({ arrive }, videos) => arrive(...videos), videos),
    arriveEmpty: () => playlist.evaluate(({ arriveEmpty }) => void arriveEmpty()),
    fail: () => playlist.evaluate(({ fail }) => void fail()),
    failOther: () => playlist.evaluate(({ failOther }) => void failOther()),
    rename: (id: number, title: string) =>
      playlist.evaluate(({ rename }, [id, title]) => void rename(id, title), [id, title] as const),
    asked: () => playlist.evaluate(({ asked }) => asked()),
  };
}

const card = (id: number) => `PLAYLIST_VIDEO_CARD-${id}-${id - 1}`;

test('a playlist that nobody has asked for loads itself, and shows each change of its videos', async () => {
  const { page, focus, arrive, rename, asked } = await openPlaylist();
  expect(await asked()).toEqual(['FETCH_REQUEST']);
  await arrive(1, 20);
  await page.getByText('After Dark').waitFor();
  await page.getByText('viewAll').waitFor();
  expect(await focus()).toBe(card(1));
  await rename(2, 'Another title');
  await page.getByText('Another title').waitFor();
});

test('a locked video says so before it is pressed', async () => {
  const { page, arrive } = await openPlaylist();
  await arrive(1, 3);
  await page.getByText('Video 3').waitFor();
  const locked = page.locator('[data-focus-key]', { has: page.locator('svg') });
  await expect.poll(() => locked.allInnerTexts()).toEqual([expect.stringContaining('Video 3')]);
});

test('the button beside the videos leads back to the one that the viewer came from', async () => {
  const { press, focus, arrive } = await openPlaylist();
  await arrive(1, 20);
  await expect.poll(focus).toBe(card(1));
  for (const id of [1, 2, 3]) {
    await press('ArrowLeft', 'ArrowUp', 'ArrowDown');
    expect(await focus()).toContain('HERO_ACTIONS');
    await press('ArrowRight');
    expect(await focus()).toBe(card(id));
    await press('ArrowDown');
  }
});

test('a word that is too long for its column is cut there, and does not run under the videos', async () => {
  const { page, arrive } = await openPlaylist();
  await arrive(1, 3);
  const text = await page.getByText('Donaudampf').boundingBox();
  const video = await page.locator(`[data-focus-key=${card(1)}]`).boundingBox();
  expect((text?.x ?? 0) + (text?.width ?? 0)).toBeLessThanOrEqual(video?.x ?? 0);
});

test('a playlist without videos offers none to play', async () => {
  const { page, arrive } = await openPlaylist();
  await arrive(1, 0);
  await page.getByText('After Dark').waitFor();
  expect(await page.getByText('viewAll').count()).toBe(0);
});

test('the next videos are asked for once, and again after a failure, which takes nothing away', async () => {
  const { press, focus, arrive, fail, asked } = await openPlaylist();
  await arrive(1, 20);
  await asked();
  const goTo = async (id: number) => {
    while ((await focus()) !== card(id)) await press('ArrowDown');
  };
  await goTo(15);
  expect(await asked()).toEqual([]);
  await goTo(17);
  expect(await asked()).toEqual(['FETCH_NEXT_PAGE_REQUEST']);
  await fail();
  expect(await focus()).toBe(card(17));
  await goTo(18);
  expect(await asked()).toEqual(['FETCH_NEXT_PAGE_REQUEST']);
  await arrive(21, 40);
  await goTo(35);
  expect(await asked()).toEqual([]);
});

test('the move that asks for more videos draws the two cards that it leads from and to', async () => {
  const { context, page, press, focus, arrive, fail, asked } = await openPlaylist();
  await arrive(1, 6);
  while ((await focus()) !== card(2)) await press('ArrowDown');
  await fail();
  await asked();
  // So few that no other card comes into reach.
  await page.getByText('Video 6').waitFor({ state: 'attached' });
  const session = await context.newCDPSession(page);
  await session.send('Profiler.enable');
  await session.send('Profiler.startPreciseCoverage', { callCount: true });
  await press('ArrowDown');
  const { result } = await session.send('Profiler.takePreciseCoverage');
  expect(await asked()).toEqual(['FETCH_NEXT_PAGE_REQUEST']);
  const drawn = result
    .flatMap(({ functions }) => functions)
    .filter(({ functionName }) => /^(PlaylistVideoCard|Playlist|Hero)$/.test(functionName))
    .flatMap(({ functionName, ranges }) => Array(ranges[0]?.count).fill(functionName));
  expect(drawn).toEqual(['PlaylistVideoCard', 'PlaylistVideoCard']);
});

test.each(['fail', 'arriveEmpty'] as const)(
  'a playlist that cannot be had can be asked for again: %s',
  async (end) => {
    const { page, press, focus, failOther, arrive, asked, ...playlist } = await openPlaylist();
    await asked();
    await failOther();
    expect(await page.getByText(/tryAgain/i).count()).toBe(0);
    await playlist[end]();
    await page.getByText(/tryAgain/i).waitFor();
    await expect.poll(focus).toBeDefined();
    await press('Enter');
    expect(await asked()).toEqual(['FETCH_REQUEST']);
    await arrive(1, 20);
    await expect.poll(focus).toBe(card(1));
  },
);
