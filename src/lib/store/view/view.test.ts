/*
 * Runs the reducer, selectors and sagas of the view slice in a test store. The first test loads
 * its data from the test service. The next two dispatch success actions themselves, so they check
 * merging and defaults without a request. The last one checks that an unsupported element type
 * leads to no further action.
 */
import { expect, test, vi } from 'vitest';
import { serviceForTest, storeForTest } from '../testing';
import { ViewActions } from './actions';
import { viewReducer } from './reducer';
import { ViewSelectors } from './selectors';
import { viewSagas } from './workflows';

const slices = { reducers: { view: viewReducer }, workflows: viewSagas };

test('a page contains the elements of the service, and further items of its list can be loaded', async () => {
  const { demo } = await serviceForTest();
  const { dispatch, next, state } = storeForTest(slices);
  const { body } = await demo.get('v4/content/home', { query: { bpp: '20', rpp: '8' } });
  // Takes whichever playlist the home page contains, so the test doesn't depend on a fixed id.
  const items = body.buckets.flatMap((bucket: { contentList: object[] }) => bucket.contentList);
  const playlist = items.find(({ type }: { type: string }) => /PLAYLIST/.test(type));
  const [id, type] = [String(playlist.id), 'playlist'];
  dispatch(ViewActions.fetch({ id, type }));
  await next(ViewActions.fetchSuccess);
  // A function, because the list must be read from the current state again after the second
  // request.
  const list = () =>
    ViewSelectors.getViewByTypeAndId(state(), id, type)?.elements.find(
      ({ attributes }) => attributes.type === type,
    );
  const before = list()?.attributes.items ?? [];
  expect(before.length).toBeGreaterThan(1);

  // Keeps the id as the service sent it, because `normalizeNext` compares it strictly with the id
  // in the element.
  const attributes = { id: playlist.id, type, paging: {} };
  dispatch(ViewActions.fetchNext({ attributes, id, type }));
  const { newElements } = await next(ViewActions.fetchNextSuccess);
  // Shows that the service did send items. Otherwise, the unchanged length below would prove
  // nothing.
  expect(newElements[0]?.attributes.items).not.toHaveLength(0);
  // The request had no cursor, so the service sent the first items again. The store must not add them a
  // second time.
  expect(list()?.attributes.items).toHaveLength(before.length);
});

test('new items are added at the end of a list', () => {
  const { dispatch, state } = storeForTest(slices);
  // The leading null must be dropped by `withoutNulls` before the items are merged by their keys.
  const bucket = (...ids: number[]) => ({
    $type: 'bucket',
    attributes: {
      id: 7,
      type: 'season',
      items: [null, ...ids.map((id) => ({ id, type: 'VOD' }))] as never[],
    },
  });
  const page = { id: '7', viewTemplate: 'season' };
  const hero = { $type: 'hero', attributes: {} };
  dispatch(ViewActions.fetchSuccess({ ...page, elements: [hero, bucket(1, 2)] }));
  const attributes = { id: 7, type: 'season' };
  dispatch(ViewActions.fetchNextSuccess({ ...page, attributes, newElements: [bucket(2, 3)] }));
  const elements = ViewSelectors.getViewByTypeAndId(state(), '7', 'season')?.elements;
  // Checks identity, not equality: an element without new items must keep its object.
  expect(elements?.[0]).toBe(hero);
  expect(elements?.[1]?.attributes.items).toMatchObject([{ id: 1 }, { id: 2 }, { id: 3 }]);
  expect(ViewSelectors.getViewByTypeAndId(state(), '7', 'series')).toBeUndefined();
  expect(ViewSelectors.getViewByTypeAndId(storeForTest({}).state(), '7', 'season')).toBeUndefined();
});

test('a response without elements results in an empty page', () => {
  const { dispatch, state } = storeForTest(slices);
  dispatch(ViewActions.fetchSuccess({ id: '7', viewTemplate: 'season' } as never));
  expect(ViewSelectors.getViewByTypeAndId(state(), '7', 'season')?.elements).toEqual([]);
});

test('no further items are requested for an element of an unknown type', async () => {
  const debug = vi.spyOn(console, 'debug').mockImplementation(() => {});
  const { dispatch, sent } = storeForTest(slices);
  // `nextPages` has no function for the type `bucket`, so the request must remain the sole action.
  dispatch(ViewActions.fetchNext({ attributes: { id: 1, type: 'bucket' }, id: '1', type: 'vod' }));
  await vi.waitFor(() => expect(debug).toHaveBeenCalledOnce());
  expect(sent.map(({ type }) => type)).toEqual([ViewActions.fetchNext.type]);
});
