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
  ['was never requested', true, []],
  ['is being requested', false, [request]],
  ['is loaded', false, [request, page('A')]],
  ['is empty', true, [request, page()]],
  ['failed', true, [request, failure]],
  ['failed before another one was requested', true, [request, failure, otherRequest]],
  ['failed after its first page', true, [request, page('A'), failure]],
])('a section that %s is requested: %s', (_, isExpected, before) => {
  const store = createClientStore();
  store.injectReducer('content', contentReducer);
  for (const action of before) store.dispatch(action);
  const dispatch = vi.spyOn(store, 'dispatch');
  loadSection('news');
  const sent = dispatch.mock.calls.map(([{ type }]) => type);
  expect(sent.includes(request.type)).toBe(isExpected);
});
