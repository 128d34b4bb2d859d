import { CARDS_PER_ROW } from '../../foundation/theme/cards';

export function getGridVideoRows<Item>(list: readonly Item[] = [], size: number = CARDS_PER_ROW) {
  const rows: { videos: Item[] }[] = [];
  for (let start = 0; start < list.length; start += size) {
    rows.push({ videos: list.slice(start, start + size) });
  }
  return rows;
}
