import { type ComponentType, createElement } from 'react';
import { renderToStaticMarkup } from 'react-dom/server';
import { expect, test } from 'vitest';
import { openModules, withTelevision } from '../../../test/television';
import { Account } from './artwork/Account';
import { CatalogIcon } from './artwork/Catalog';
import { CheckCircle } from './artwork/CheckCircle';
import { ForwardTenIcon } from './artwork/ForwardTen';
import { LiveDot } from './artwork/LiveDot';
import { LiveNow } from './artwork/LiveNow';
import { PlusCircle } from './artwork/PlusCircle';
import { ReplayTenIcon } from './artwork/ReplayTen';
import { StarLine } from './artwork/StarLine';
import { WatchlistAdd } from './artwork/WatchlistAdd';
import type { SvgIconProps } from './createIcon';

withTelevision();

/** Returns how much of the icon's area each colour covers, in percent. */
async function measureColors(Icon: ComponentType<SvgIconProps>, props: SvgIconProps) {
  const { page } = await openModules();
  const markup = renderToStaticMarkup(createElement(Icon, props));
  const percentages = await page.evaluate(
    async (drawn) => {
      const image = new Image();
      image.src = `data:image/svg+xml,${encodeURIComponent(drawn)}`;
      await image.decode();
      const size = 200;
      const canvas = new OffscreenCanvas(size, size).getContext('2d');
      canvas?.drawImage(image, 0, 0, size, size);
      const percentages: Record<string, number> = {};
      const pixels = new Uint32Array(canvas?.getImageData(0, 0, size, size).data.buffer ?? []);
      for (const pixel of pixels) {
        const [red, green, blue, opacity] = new Uint8Array(Uint32Array.of(pixel).buffer);
        const color = `${red} ${green} ${blue}`;
        if (opacity === 255) percentages[color] = (percentages[color] ?? 0) + 100 / pixels.length;
      }
      return percentages;
    },
    markup.replace('<svg', '<svg xmlns="http://www.w3.org/2000/svg"'),
  );
  // Leave out colours below 1%: they are blends along the edges of shapes.
  return Object.fromEntries(Object.entries(percentages).filter(([, percentage]) => percentage > 1));
}

const white = '255 255 255';
const black = '0 0 0';
const red = '255 0 0';
const grey = '182 182 182';

test.each([
  ['the outline of a star is invisible without a colour', StarLine, undefined, []],
  ['the outline of a star is drawn in the given colour', StarLine, 'red', [red]],
  ['the broadcast symbol has no background', LiveNow, undefined, [white]],
  ['the broadcast symbol has a background of the given colour', LiveNow, 'red', [red, white]],
  ['the account icon is black without a colour', Account, undefined, [black]],
  [
    'the circle and the person of the account icon have the given colour',
    Account,
    'red',
    [black, red],
  ],
  ['the check mark icon is black', CheckCircle, undefined, [black]],
  ['the plus icon stays grey', PlusCircle, 'red', [grey]],
  ['the icon for skipping forward stays black', ForwardTenIcon, 'red', [black]],
  ['the icon for skipping back stays black', ReplayTenIcon, 'red', [black]],
  ['the catalogue icon stays black', CatalogIcon, 'red', [black]],
])('%s', async (_, Icon, fill, colors) => {
  expect(Object.keys(await measureColors(Icon, { width: 96, height: 96, fill })).sort()).toEqual(
    colors,
  );
});

test('the live dot fills the icon if its view box has the same size', async () => {
  const dot = { width: 16, height: 16, fill: 'red' };
  expect((await measureColors(LiveDot, { ...dot, viewBox: '0 0 16 16' }))[red]).toBeGreaterThan(75);
  expect((await measureColors(LiveDot, dot))[red]).toBeLessThan(40);
});

test('the icon for adding to a watchlist ignores the view box', async () => {
  expect(await measureColors(WatchlistAdd, { viewBox: '0 0 9 9' })).toEqual(
    await measureColors(WatchlistAdd, {}),
  );
});
