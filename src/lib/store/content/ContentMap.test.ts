import { expect, test } from 'vitest';
import { ContentMap } from './ContentMap';
import type { ContentItem } from './model';

const items = (first: number, end: number, title = 'Old') =>
  Object.fromEntries(
    Array.from({ length: end - first }, (_, index) => {
      const item: ContentItem = { id: first + index, type: 'VOD', title };
      return [`VOD.${item.id}`, item];
    }),
  );

test('items keep their position when they change and when others are added', () => {
  const held = new ContentMap().with(items(0, 600)).with(items(600, 610));
  const changed = held.with(items(5, 6, 'New')).with(items(610, 1300));
  const all = [...changed].map(([, item]) => item);
  expect(all.map(({ id }) => id)).toEqual(Array.from({ length: 1300 }, (_, id) => id));
  expect(all.filter(({ title }) => title === 'New')).toEqual([changed.get('VOD.5')]);
  expect(held.get('VOD.5')?.title).toBe('Old');
  expect([...held]).toHaveLength(610);
});

test('an equal item keeps the stored object', () => {
  const held = new ContentMap().with(items(1, 3));
  const changed = held.with({ ...items(1, 3), ...items(2, 3, 'New') });
  expect(changed.get('VOD.1')).toBe(held.get('VOD.1'));
  expect(changed.get('VOD.2')?.title).toBe('New');
  expect(changed.with(items(1, 2))).toBe(changed);
});
