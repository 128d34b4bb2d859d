import { expect, test } from 'vitest';
import { turnOn, withTelevision } from '../television';

withTelevision();

test.each([
  ['en-US', ['Watch now', 'All films', 'Start the series'], 'ArrowRight', 'ArrowLeft'],
  ['ar-AE', ['شاهد الآن', 'كل الأفلام', 'ابدأ المسلسل'], 'ArrowLeft', 'ArrowRight'],
  // The buttons are short, and the menu is near.
  ['ja-JP', ['今すぐ見る', '映画一覧', '第1話から見る'], 'ArrowRight', 'ArrowLeft'],
])(
  'a viewer of %s goes through the buttons of a hero and on to the next',
  async (locale, [watch, more, start], on, back) => {
    const first = [`${watch} - The Long Tide`, `${more} - The Long Tide`];
    const second = `${start} - The Corran Files`;
    const { page, press, focus, demo } = await turnOn({ locale });
    /** What a button says and what it belongs to. */
    const shown = async () => {
      const label = await page.evaluate(() => document.activeElement?.getAttribute('aria-label'));
      return label?.replace(/ - (Secondary h|H)ero Button$/, '');
    };
    const go = async (to: string | undefined, ...keys: string[]) => {
      // At once, however busy the machine is.
      await Promise.all(keys.map((key) => press(key)));
      await expect.poll(shown).toBe(to);
      // A press that comes sooner counts as one that was made before the viewer saw this.
      await page.waitForTimeout(250);
    };
    const pictures = () => [
      ...new Set(
        demo.world.log.entries.map(({ path }) => path).filter((path) => /\/hero/.test(path)),
      ),
    ];
    await go(first[0]);

    await go(first[1], on);
    await go(first[0], back);
    await go(first[1], on);
    // Only the next one is loaded ahead.
    await expect.poll(pictures).toHaveLength(2);
    await go(second, on);
    await expect.poll(pictures).toHaveLength(3);
    await go(first[0], back);

    // A held key repeats itself, and a second press may come before its viewer has seen the first.
    for (let repeat = 0; repeat < 8; repeat++) await page.keyboard.down(on);
    await page.keyboard.up(on);
    await go(first[1]);
    await go(second, on, on);

    await press('ArrowDown');
    expect(await focus()).toMatch(/^VIDEO_LIST-/);
    await go(second, 'ArrowUp');
    await go(first[0], back);
    await press(back);
    expect(await focus()).toMatch(/^SIDE_NAV_BAR/);
  },
);

test('buttons have room for all that is written on them, and none runs out of the screen', async () => {
  const buttonTo = (name: string, ctaText: string) => ({
    ctaText,
    link: { type: 'SectionNameLink', name },
  });
  const hero = {
    heroId: 1,
    enabled: true,
    title: 'Ebbe',
    background: { imageUrl: '/pictures/none.jpg' },
    alignmentHorizontal: 'RIGHT',
    textAlignment: 'RIGHT',
    heroComponentsDisplay: { showPrimaryCta: 'ENABLED' },
    primaryButton: buttonTo('film', 'Jetzt kostenlos testen'),
    secondaryButton: buttonTo('series', 'Alle Serien ansehen'),
  };
  const paging = { lastSeen: null, moreDataAvailable: false };
  const body = { section: 'home', heroes: [hero], buckets: [], paging };
  const { page } = await turnOn({
    before: async ({ page, demo }) => {
      await page.setViewportSize({ width: 960, height: 540 });
      demo.world.faults.add({ path: '/api/v4/content/home', status: 200, body });
    },
  });
  const first = page.locator('[data-focus-key*=HERO_ACTIONS_PRIMARY] > *');
  const second = page.locator('[data-focus-key*=HERO_ACTIONS_SECONDARY] > *');
  const text = await first.getByText('kostenlos').boundingBox();
  const [box, other] = [await first.boundingBox(), await second.boundingBox()];
  expect(text?.height).toBeLessThan(box?.height ?? 0);
  expect(other?.height).toBe(box?.height);
  expect((other?.x ?? 960) + (other?.width ?? 0)).toBeLessThan(960);
});

test.each([
  ['is there when Home opens', 0, 1],
  ['that comes late keeps nobody waiting', 6000, 0],
])('the first picture is loaded once, during the splash; one %s', async (_, delay, count) => {
  const path = '/images/prod/1784xAUTO/ktx.corvane/video/1001/hero.jpg';
  const { page, demo } = await turnOn({
    hasSplash: true,
    before: ({ demo }) => demo.world.faults.add({ path, delay }),
  });
  const requests = () => demo.world.log.requestsTo(path).length;
  await expect.poll(requests).toBe(1);
  expect(await page.getByTestId('Splash').isVisible()).toBe(true);

  const first = await page.waitForFunction(() => {
    const hero = document.querySelector('[data-testid=Hero]');
    return hero && { count: hero.getElementsByTagName('img').length };
  });
  expect(await first.jsonValue()).toEqual({ count });
  await page.waitForSelector('[data-testid=Hero] img');
  expect(requests()).toBe(1);
});
