import { expect, test } from 'vitest';
import { runInPage } from '../../../test/runInPage';
import { withTelevision } from '../../../test/television';
import { openTestPage } from '../../../test/testPage';

withTelevision();

/** The simulated service, which delays its answers until `answer()` is called. */
interface Service {
  answer(): void;
}

const tabsInPage = `(async () => {
  const { createElement } = (await import('/@id/react')).default;
  const { render, control } = await import('/test/pages/focus.tsx');
  const { DependencyManager } = await import('/src/lib/store/core/DependencyManager.ts');
  const { ThemeProvider } = await import('/src/uikit/theme.tsx');
  const { ComposedTabs } = await import('/src/views/ComposedPage/ComposedTabs.tsx');

  const season = (id) => ({ id, title: 'Season ' + id, seasonNumber: id, episodeCount: 8 });
  const all = Array.from({ length: 60 }, (_, index) => season(index + 1));
  const waiting = [];
  const get = (path) =>
    new Promise((resolve) => {
      const id = Number(path.split('/').at(-1));
      const precedingSeasons = all.slice(Math.max(id - 21, 0), id - 1);
      const followingSeasons = all.slice(id, id + 20);
      waiting.push(() => resolve({ parsedData: { precedingSeasons, followingSeasons } }));
    });
  DependencyManager.init({ httpService: { baseUrl: '', get } });

  const tabs = createElement(ComposedTabs, { seriesId: 7, currentSeason: season(30) });
  const page = createElement('div', { style: { marginInlineStart: 100 } }, tabs);
  render(control('ABOVE', { forceFocus: true }), createElement(ThemeProvider, { key: 'page', theme: { gutter: 100 } }, page));
  return {
    answer() {
      for (const go of waiting.splice(0)) go();
    },
  };
})()`;

const tab = (id: number) => `COMPOSED_PAGE_TAB-30-${id}`;

test.each([
  ['ltr', 'ArrowLeft'],
  ['rtl', 'ArrowRight'],
])(
  'the focused tab keeps its position when tabs are added before it: %s',
  async (direction, back) => {
    const { page, press, focus } = await openTestPage({ direction });
    const service = await runInPage<Service>(page, tabsInPage);
    const answer = () => service.evaluate(({ answer }) => answer());
    /**
     * Returns the distance of the focused tab from the left edge or, in right-to-left layouts, from the
     * right edge.
     */
    const getOffset = () =>
      page.evaluate((direction) => {
        const { left = 0, right = 0 } = document.activeElement?.getBoundingClientRect() ?? {};
        return Math.round(direction === 'ltr' ? left : innerWidth - right);
      }, direction);

    await press('ArrowDown');
    expect(await focus()).toBe('ABOVE');
    await answer();
    await page.getByText('Season 50').waitFor({ state: 'attached' });
    await press('ArrowDown');
    expect(await focus()).toBe(tab(30));
    await expect.poll(async () => (await getOffset()) / 1920).toBeCloseTo(0.19, 1);

    await press(...Array(20).fill(back), back);
    expect(await focus()).toBe(tab(10));
    const startOffset = 84;
    await expect.poll(getOffset).toBe(startOffset);
    await answer();
    await page.getByText('Season 1', { exact: true }).waitFor({ state: 'attached' });
    expect(await focus()).toBe(tab(10));
    // The row moves in the next frame, before it is painted.
    await expect.poll(async () => Math.abs((await getOffset()) - startOffset)).toBeLessThan(2);
    await press(back);
    expect(await focus()).toBe(tab(9));

    await press('Enter');
    await expect.poll(focus).toBe('SECOND');
  },
);
