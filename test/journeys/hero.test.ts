import { expect, test } from 'vitest';
import { turnOn, withTelevision } from '../television';

withTelevision();

test.each([
  ['en-US', ['Watch now', 'All films', 'Start the series'], 'ArrowRight', 'ArrowLeft'],
  ['ar-AE', ['شاهد الآن', 'كل الأفلام', 'ابدأ المسلسل'], 'ArrowLeft', 'ArrowRight'],
  // In Japanese, the buttons are short, so that the side menu is near.
  ['ja-JP', ['今すぐ見る', '映画一覧', '第1話から見る'], 'ArrowRight', 'ArrowLeft'],
])(
  'in %s, the arrow keys lead through the buttons of a hero and on to the next hero',
  async (locale, [watch, more, start], on, back) => {
    const first = [`${watch} - The Long Tide`, `${more} - The Long Tide`];
    const second = `${start} - The Corran Files`;
    const { page, press, focus, demo } = await turnOn({ locale });
    /** Returns the text of the focused button and the title of its hero. */
    const focusedButton = async () => {
      const label = await page.evaluate(() => document.activeElement?.getAttribute('aria-label'));
      return label?.replace(/ - (Secondary h|H)ero Button$/, '');
    };
    const go = async (to: string | undefined, ...keys: string[]) => {
      // Send all keys at once, so that they arrive together even on a busy machine.
      await Promise.all(keys.map((key) => press(key)));
      await expect.poll(focusedButton).toBe(to);
      // Wait, because a hero ignores keys for 200 ms after it has changed.
      await page.waitForTimeout(250);
    };
    const images = () => [
      ...new Set(
        demo.world.log.entries.map(({ path }) => path).filter((path) => /\/hero/.test(path)),
      ),
    ];
    await go(first[0]);

    await go(first[1], on);
    await go(first[0], back);
    await go(first[1], on);
    // Only the image of the next hero is loaded in advance.
    await expect.poll(images).toHaveLength(2);
    await go(second, on);
    await expect.poll(images).toHaveLength(3);
    await go(first[0], back);

    // Hold the key, and then press it twice at once. Neither may skip a hero.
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

test('the buttons of a hero are large enough for their texts, and fit on the screen', async () => {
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
  ['is displayed when Home opens', 0, 1],
  ['does not delay Home if it is late', 6000, 0],
])(
  'the image of the first hero is requested once, during the splash screen, and %s',
  async (_, delay, count) => {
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
  },
);
