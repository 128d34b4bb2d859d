/*
 * Runs chapters, match annotations and tooltips in a real browser and checks where they are
 * displayed, which one the arrow keys reach and where a press seeks to. Each test opens its own
 * set of controls, with plugins where needed, and then reads positions and texts from the page.
 */
import { expect, test } from 'vitest';
import { withTelevision } from '../../../../test/television';
import { openControls } from '../../../../test/webControls';

withTelevision();

test('the up arrow leads to the chapter above the knob, and the right arrow to later chapters', async () => {
  // Add an advertisement break to the stream: it must not change where the chapters are displayed.
  const schedule = [{ start: 60, adverts: [{ duration: 60 }] }];
  const { load, streamUrl, waitForPlayback, page, press, position } = await openControls(
    [
      ['components/ControlBarWithControls', 'ConnectedControlBarWithControls'],
      ['components/VodAnnotations', 'ConnectedVodAnnotations'],
    ],
    [
      ['core/plugins/VelmoraVodAnnotationsPlugin', 'addVelmoraVodAnnotations'],
      ['core/plugins/advertising/YospaceSsaiPlugin', 'addYospaceSsai', { schedule }],
    ],
  );
  const film = streamUrl('film');
  // The chapter list is derived from the URL of the film: the folder changes from hls to texts,
  // and the manifest name becomes chapters.vtt.
  const titles = film.replace('/hls/', '/texts/').replace('main.m3u8', 'chapters.vtt');
  await load(film, { startFrom: 20 * 60, customData: { annotations: { titles } } });
  await waitForPlayback();
  const chapter = page.locator('.tk-vod-annotations__annotation');
  await chapter.first().waitFor();
  await press('ArrowUp');
  // A locator is evaluated again on each use, so this one follows the focus from chapter to
  // chapter.
  const focused = page.locator('.tk-vod-annotations__annotation:focus');
  expect(await focused.innerText()).toContain('19:00');
  await press('ArrowRight', 'ArrowRight');
  expect(await focused.innerText()).toContain('37:00');

  // Expect the details of a single chapter, even if the pointer is on one chapter and the focus on
  // another.
  const visibleTimes = page.locator('.tk-vod-annotations__time').filter({ visible: true });
  // The focus is still on the chapter at 37:00 here, yet only the details of the hovered chapter
  // may be visible. The next key press hands the display back to the focused chapter, although the
  // pointer hasn't moved.
  await chapter.first().hover();
  await expect.poll(() => visibleTimes.allTextContents()).toEqual(['0:00']);
  await press('ArrowLeft');
  await expect.poll(() => visibleTimes.allTextContents()).toEqual(['28:00']);
  await press('ArrowRight');
  await press('Enter');
  // Chapter times don't count the advertisement. The chapter at 37:00 starts 60 seconds later in
  // the stream, after the break of 60 seconds at 1:00, so the position must reach 38:00.
  await expect.poll(position).toBeGreaterThanOrEqual(38 * 60);
});

test('annotations of a match are displayed at their time', async () => {
  // Returns the date that lies the given number of seconds in the past; a negative number gives a
  // date in the future.
  const ago = (seconds: number) => new Date(Date.now() - seconds * 1000).toISOString();
  const { page } = await openControls([
    [
      'components/Annotations',
      'Annotations',
      {
        live: true,
        seekableDuration: 3600,
        annotations: [
          { label: 'to come', timestamp: ago(-60) },
          { label: 'half an hour ago', timestamp: ago(1800), annotationPosition: 'away' },
          { label: 'too long ago', timestamp: ago(3700) },
          { label: 'no date', timestamp: 'soon' },
          { label: 'a quarter in', timestamp: 900, annotationPosition: 'neutral' },
        ],
      },
    ],
  ]);
  // Measures the centre of each button as a percentage of the width of the rail. Rounding to whole
  // percents absorbs the seconds that pass between the creation of the dates and the rendering, as
  // 1 percent of 3600 seconds is 36 seconds.
  const seen = await page.evaluate(() => {
    const rail = document.querySelector('.tk-annotations__rail')?.getBoundingClientRect();
    const buttons = [...document.querySelectorAll('.tk-annotations__annotation')];
    return buttons.map((button) => {
      const { left, width } = button.getBoundingClientRect();
      const place = (left + width / 2 - (rail?.left ?? 0)) / (rail?.width ?? 0);
      return [button.textContent, Math.round(place * 100)];
    });
  });
  // Half an hour ago is 1 - 1800 / 3600 = 50 percent, and second 900 is 900 / 3600 = 25 percent.
  // The others drop out: 60 seconds ahead is beyond 1, 3700 seconds ago is below 0, and "soon"
  // gives no valid date. The order is that of the array, not of the times.
  expect(seen).toEqual([
    ['half an hour ago', 50],
    ['a quarter in', 25],
  ]);
});

test('a film has no annotations with a date, and a press on an annotation seeks', async () => {
  const { load, streamUrl, waitForPlayback, page, position } = await openControls([
    [
      'components/Annotations',
      'ConnectedAnnotations',
      {
        homeTeamName: 'Harbour City',
        annotations: [
          { label: 'a date', timestamp: new Date().toISOString() },
          { label: 'goal', timestamp: 120 },
        ],
      },
    ],
  ]);
  await load(streamUrl('film'));
  await waitForPlayback();
  // The film isn't live, so the date can't be converted to a position and its annotation is not
  // rendered.
  expect(await page.getByRole('button').allInnerTexts()).toEqual(['goal']);
  await page.locator('.tk-annotations__component').click();
  await expect.poll(position).toBeGreaterThanOrEqual(120);
});

test.each(['LEFT', 'RIGHT'])(
  'a label beyond the %s edge of the player is moved inside',
  async (position) => {
    const { page } = await openControls([
      ['components/Tooltip', 'ConnectedTooltip', { label: 'Explained', position }],
    ]);
    const { x, width } = (await page.locator('.tk-tooltip__label').boundingBox()) ?? expect.fail();
    // Both cases measure the gap to the nearer edge, in pixels: `x` itself on the left, and on the
    // right what remains of a player that is 1920 wide.
    expect(position === 'LEFT' ? x : 1920 - x - width).toBe(3);
  },
);
