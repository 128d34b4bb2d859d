/*
 * Plays a protected film through the DASH handler and checks licence requests, quality levels and
 * reported errors. A test opens a player with the key systems that the device is to offer, sets up
 * any licence failure and only then loads the film. It then waits for playback or polls for an
 * error, because both come some time after loading. Several tests load twice with the same player
 * to show that an earlier load or failure doesn't affect the next one.
 */
import { expect, test } from 'vitest';
import { PLAYREADY, WIDEVINE } from '../../../../test/keySystems';
import { openProtectedFilm } from '../../../../test/protectedFilm';
import { withTelevision } from '../../../../test/television';

withTelevision();

/**
 * dash.js waits this many milliseconds before it repeats a licence request. The short wait keeps
 * the tests with failing requests quick.
 */
const fastRetries = { dashConfig: { streaming: { retryIntervals: { license: 20 } } } };
const open = (...keySystems: string[]) =>
  openProtectedFilm(
    ['dash/addDashHandlerAsync', 'addDashHandlerAsync', fastRetries],
    ...keySystems,
  );

test('a protected film plays after requesting its keys by id', async () => {
  const { getLicenceRequests, loadFilm, waitForPlayback } = await open(WIDEVINE);
  await loadFilm();
  await waitForPlayback();
  // Matches a list with at least one id of 36 hexadecimal digits and hyphens. Other entries don't
  // matter.
  const keyIds = expect.arrayContaining([expect.stringMatching(/^[\da-f-]{36}$/)]);
  expect(getLicenceRequests()).toContainEqual({ system: WIDEVINE, key_ids: keyIds });
});

test.each([
  ['highest', ['720'], [216, 432]],
  ['middle', ['432'], [216, 720]],
])('if the key of the %s quality is missing, the others play', async (_, without, left) => {
  const { loadFilm, player, waitForPlayback, getEvents, configureLicences } = await open(WIDEVINE);
  await configureLicences({ without });
  await loadFilm();
  await waitForPlayback();
  // Which of the remaining qualities plays first is left open, so either height passes.
  expect(left).toContain(await player.evaluate((player) => player.getDimensions().videoHeight));
  const levels = await player.evaluate((player) => player.getLevels().map(({ height }) => height));
  expect(levels).toEqual([...left, 0]);
  expect(await getEvents('ERROR')).toEqual([]);
});

const role = '<Role schemeIdUri="urn:mpeg:dash:role:2011" value="main"/>';

// The role is part of the text by which `fixManifest` compares adaptation sets. With another role,
// the 720 set isn't linked to the others, so the levels at first contain only 720.
test.each([
  ['with the same role', '', [216, 432, 720, 0]],
  ['with another role', role, [720, 0]],
])(
  'a film whose best quality lacks its key plays on a video track %s',
  async (_, rolesOfBest, levelsWithKeys) => {
    const { loadFilm, page, player, waitForPlayback, getEvents, configureLicences } =
      await open(WIDEVINE);
    await page.route('**/main.mpd', async (route) => {
      const response = await route.fetch();
      // Without the supplemental properties, `fixManifest` has to link the sets itself. The dot
      // doesn't match line breaks, so each replacement stays within one line, and `$&` keeps the
      // opening tag and puts the role directly after it.
      const manifest = (await response.text())
        .replace(/<SupplementalProperty.*>/g, '')
        .replace(/<AdaptationSet id="720".*>/g, `$&${rolesOfBest}`);
      await route.fulfill({ response, body: manifest });
    });
    const levels = () =>
      player.evaluate((player) => player.getLevels().map(({ height }) => height));
    await loadFilm();
    await waitForPlayback();
    expect(await levels()).toEqual(levelsWithKeys);

    // The key is withheld only now, so the second load must move from the 720 set to the other
    // track, whatever its role.
    await configureLicences({ without: ['720'] });
    await loadFilm();
    await waitForPlayback();
    expect(await levels()).toEqual([216, 432, 0]);
    expect(await getEvents('ERROR')).toEqual([]);
  },
);

test('if the first key system fails, the film continues with the next', async () => {
  const { getLicenceRequests, loadFilm, position, waitForPlayback, getEvents, configureLicences } =
    await open(WIDEVINE, PLAYREADY);
  await configureLicences({ refusedSystem: WIDEVINE });
  // A start position other than zero shows that the change of key system doesn't send the viewer
  // back to the beginning.
  await loadFilm({ startFrom: 600 });
  await waitForPlayback();
  expect(getLicenceRequests().at(-1)).toMatchObject({ system: PLAYREADY });
  expect(await position()).toBeGreaterThanOrEqual(600);
  expect(await getEvents('ERROR')).toEqual([]);
});

test('a failed licence server is reported once, and the next attempt plays', async () => {
  const { demo, addLicenceFault, loadFilm, waitForPlayback, getEvents } = await open(WIDEVINE);
  addLicenceFault({ status: 500 });
  await loadFilm();
  await expect.poll(() => getEvents('ERROR')).toMatchObject([{ type: 'UNKNOWN' }]);
  // Without this, the second load would meet the same fault again.
  demo.world.faults.clear();
  await loadFilm();
  await waitForPlayback();
  // Still one error in total: neither the repeated requests nor the second load added another.
  expect(await getEvents('ERROR')).toHaveLength(1);
});

test('a device without any of the key systems reports an error', async () => {
  const { loadFilm, getEvents } = await open();
  await loadFilm();
  await expect.poll(() => getEvents('ERROR')).toMatchObject([{ type: 'TOTAL_FAILURE' }]);
});
