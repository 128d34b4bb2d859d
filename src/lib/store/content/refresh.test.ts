import { expect, test, vi } from 'vitest';
import { createClientStore } from '../../../../test/clientStore';
import type { AppAction } from '../core/actions';
import { ContentActions } from './actions';
import { contentReducer } from './reducer';
import { loadSection } from './refresh';

const page = (...exids: string[]) =>
  ContentActions.fetchContentSuccess({
    section: 'news',
    buckets: exids.map((exid) => ({ exid, type: 'VOD_VIDEO', contentList: [] })),
  });
const request = ContentActions.fetchContentRequest({ section: 'news' });
const failure = ContentActions.fetchContentFailure({ section: 'news' });
const otherRequest = ContentActions.fetchContentRequest({ section: 'food' });

test.each<[string, boolean, AppAction[]]>([
  ['was never asked for', true, []],
  ['is on its way', false, [request]],
  ['is there', false, [request, page('A')]],
  ['came empty', true, [request, page()]],
  ['failed', true, [request, failure]],
  ['failed before another was asked for', true, [request, failure, otherRequest]],
  ['failed half-way', true, [request, page('A'), failure]],
])('a section that %s is asked for: %s', (_, isExpected, before) => {
  const store = createClientStore();
  store.injectReducer('content', contentReducer);
  for (const action of before) store.dispatch(action);
  const dispatch = vi.spyOn(store, 'dispatch');
  loadSection('news');
  const sent = dispatch.mock.calls.map(([{ type }]) => type);
  expect(sent.includes(request.type)).toBe(isExpected);
});
