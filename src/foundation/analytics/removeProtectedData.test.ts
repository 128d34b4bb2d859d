import { expect, test, vi } from 'vitest';
import { $realm } from '../realm/service';
import { removeProtectedData } from './removeProtectedData';

vi.mock('../realm/service', () => ({ $realm: { data: { settings: {} } } }));

test.each([
  ['HIDE', '[Not Available]'],
  [undefined, '[Not Available]'],
  ['SHOW', 'Derby'],
])('with the setting %s, a title is reported as "%s"', (contentTitles, title) => {
  Object.assign($realm.data.settings, { contentTitles });
  const data = { id: 5, title: 'Derby', videoTitle: '', video_title: undefined };
  expect(removeProtectedData(data)).toStrictEqual({ ...data, title });
});
