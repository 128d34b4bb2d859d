/*
 * Checks images in two ways: as responses of the demo's image URLs, with their status, type and
 * size, and as drawings that titlePicture or keyArt create without a server. The second way is
 * fast enough to go through whole catalogues. SVG code is checked as text by expectWellFormed. For
 * the readability of text on heroes, sharp turns the image into pixels, and contrastUnderWords
 * calculates how the page's colour covers them.
 */
import sharp, { type Sharp } from 'sharp';
import { expect, test } from 'vitest';
import { seasons, videos } from '../catalogue/catalogue';
import { eventsStarting } from '../catalogue/events';
import { programmesBetween } from '../catalogue/guide';
import { sectionAt, sectionNames } from '../catalogue/sections';
import { channels, films, playlists, series } from '../catalogue/titles';
import { HOUR } from '../core/clock';
import { athleteIn } from '../pictures/athlete';
import { keyArt } from '../pictures/keyArt';
import { titlePicture } from '../pictures/titlePicture';
import { demoForTest, luminanceOf } from '../testing';

const [film] = films;
const [channel] = channels;
const folder = `video/${film?.id}`;

async function pictures() {
  const client = await demoForTest();
  return (path: string, size = 'original') =>
    client.get(`${client.address}/images/prod/${size}/ktx.corvane/${path}`);
}

/** Fails if a tag or a reference isn't closed, because televisions wouldn't display the image. */
function expectWellFormed(svg: string) {
  const open: string[] = [];
  // Tags are removed one by one, while `open` holds the names of those that aren't closed yet. For
  // `<g><path d="M0 0"/></g>`, `g` is added, `path` is ignored because it closes itself, and
  // `</g>` takes `g` off again. A tag whose attributes have no double quotes, or contain `<` or
  // `&`, doesn't match and stays in `rest`.
  const rest = svg.replace(
    /<(\/?)([a-zA-Z]+)((?:\s[\w-]+="[^"<&]*")*)(\/?)>/g,
    (_, end, name, _attributes, closed) => {
      if (end) expect(open.pop()).toBe(name);
      else if (!closed) open.push(name);
      return '';
    },
  );
  expect(open).toEqual([]);
  // Only text between the tags may be left, so an angle bracket belongs to a broken tag or to a
  // title that wasn't escaped.
  expect(rest).not.toMatch(/[<>]|&(?!(amp|lt|gt|quot);)/);
}

test.each([
  [`${folder}/wide.svg`, 'original', 1920, 1080],
  [`${folder}/poster.svg`, 'original', 1280, 1920],
  [`${folder}/wide.svg`, '480x270', 480, 270],
  [`${folder}/wide.svg`, '262.5xAUTO', 263, 148],
  [`${folder}/poster.svg`, 'AUTOx600', 400, 600],
  [`${folder}/background.svg`, '1600xAUTO', 1600, 900],
  ['settings/SECTION_THUMBNAIL.svg', '350x350', 350, 350],
  ['settings/LOADER.svg', 'AUTOx50', 50, 50],
  ['avatars/24.svg', '200x200', 200, 200],
  ['icons/home.svg', 'AUTOx24', 24, 24],
])('%s at %s is %i by %i', async (path, size, width, height) => {
  const { status, response, body } = await (await pictures())(path, size);
  expect(status).toBe(200);
  expect(response.headers.get('content-type')).toBe('image/svg+xml');
  expect(response.headers.get('cache-control')).toContain('immutable');
  expect(body).toContain(`width="${width}" height="${height}"`);
  expectWellFormed(body);
});

// Sizes that can't be used give 400, and files that don't exist give 404. `constructor` is among
// the names because plain objects inherit a property of that name, which a careless lookup would
// take for a picture.
test.each([
  [`${folder}/wide.svg`, 'huge', 400],
  [`${folder}/wide.svg`, '0x270', 400],
  [`${folder}/wide.svg`, '480x99999', 400],
  [`${folder}/wide.svg`, '480', 400],
  [`${folder}/wide.gif`, 'original', 404],
  [`${folder}/logo.png`, 'original', 404],
  [`${folder}/constructor.svg`, 'original', 404],
  ['video/99999999/wide.svg', 'original', 404],
  ['planet/1/wide.svg', 'original', 404],
  ['avatars/25.svg', 'original', 404],
  ['settings/MAIN_TITLE.svg', 'original', 404],
  ['fonts/ComicSans', 'original', 404],
])('%s at %s is rejected with %i', async (path, size, status) => {
  expect((await (await pictures())(path, size)).status).toBe(status);
});

test('key art is sent as JPEG in the requested size', async () => {
  const { address } = await demoForTest();
  // The image is loaded with fetch, because its bytes are needed rather than a parsed body.
  const place = `${address}/images/prod/480x270/ktx.corvane/${folder}/wide.jpg`;
  const photo = Buffer.from(await (await fetch(place)).arrayBuffer());
  expect(await sharp(photo).metadata()).toMatchObject({ format: 'jpeg', width: 480, height: 270 });
  expect(photo.length).toBeLessThan(40_000);
});

test('channels have logos, and programmes have images', async () => {
  const get = await pictures();
  const logo = `channel/${channel?.id}/logo.svg`;
  expect((await get(logo, 'AUTOx48')).body).toContain('height="48"');
  // Logos have to fit into the requested size without being cropped.
  expect((await get(logo, '48x48')).body).toContain('xMidYMid meet');
  const [programme] = programmesBetween(channel?.id ?? 0, 0, 1);
  expect((await get(`programme/${programme?.id}/wide.svg`)).status).toBe(200);
});

test('a programme has the same image as its recording', () => {
  // Draws without the server and with the picture's own ratio, so that two images can be compared
  // as strings of SVG code.
  const stillOf = (kind: string, id = 0) => {
    const picture = titlePicture(kind, String(id), 'wide');
    return picture?.draw(picture.ratio).svg({ width: 480, height: 270 });
  };
  // The programmes of one day on each channel are enough here. Only those with a `vodId` have a
  // recording to compare with.
  const recorded = channels
    .flatMap(({ id }) => programmesBetween(id, 0, 24 * HOUR))
    .filter(({ vodId }) => vodId);
  expect(recorded.length).toBeGreaterThan(20);
  for (const { id, vodId, episode } of recorded) {
    expect(stillOf('programme', id), episode).toBe(stillOf('video', vodId));
  }
});

test('all images and fonts of the settings and menus exist', async () => {
  const client = await demoForTest();
  await client.signInAsGuest();
  const settings = await client.get('/realm-settings/realm/ktx.corvane');
  const menus = await client.get('/navigation/menu/TV');
  const text = JSON.stringify([settings.body, menus.body]);
  // The addresses are found in the JSON text, wherever they are nested. Each one ends at the
  // closing quote of its string, and the set avoids requesting an address twice.
  const addresses = new Set(text.match(/http[^"]+\/images\/prod\/[^"]+/g));
  expect(addresses.size).toBeGreaterThan(40);
  for (const address of addresses) {
    // The address is part of both arrays so that a failure shows which file is missing.
    expect([address, (await client.get(address)).status]).toEqual([address, 200]);
  }
});

test('all titles have small, well-formed SVG images', () => {
  for (const { kind, id, title } of [...videos, ...series, ...seasons, ...playlists, ...channels]) {
    for (const name of ['wide', 'poster', 'background', 'hero']) {
      const picture = titlePicture(kind, String(id), name);
      // A missing picture becomes an empty string. That would pass as well-formed, but it fails
      // the check for the closing tag below.
      const svg = picture?.draw(picture.ratio).svg({ width: 480, height: 270 }, picture) ?? '';
      expectWellFormed(svg);
      expect(svg, `${title}, ${name}`).toContain('</svg>');
      expect(svg.length, `${title}, ${name}`).toBeLessThan(16_000);
    }
  }
});

/**
 * Clients cover a hero's image with the page's colour behind the text. These are the opacities of the
 * colour, in even steps from the text's side of the image to the other side. The covered part is
 * narrower in right-to-left languages.
 */
const coverOpacities = { hero: [1, 0.9, 0.65, 0.35, 0.1, 0, 0, 0], 'hero-rtl': [1, 0, 0, 0] };
const page = [10, 13, 18];

/**
 * Without the alpha channel, a pixel has three bytes. The index into `data` in contrastUnderWords
 * depends on that.
 */
const pixelsOf = (picture: Sharp) =>
  picture.removeAlpha().raw().toBuffer({ resolveWithObject: true });

/** Returns the contrast between white text and the lightest place of the image behind it. */
function contrastUnderWords(
  { data, info: { width, height } }: Awaited<ReturnType<typeof pixelsOf>>,
  steps = coverOpacities.hero,
) {
  let lightest = 0;
  // The text is expected in the left 55% of the image, between 15% and 62% of its height. In an
  // image of 192 by 108 pixels, these are columns 0 to 105 and rows 16 to 66.
  for (let x = 0; x < width * 0.55; x++) {
    // The opacity is interpolated between the two nearest steps. Halfway across the image, `place`
    // is 0.5 * 7 = 3.5 with the eight steps for heroes, so the opacity lies midway between 0.35
    // and 0.1, at 0.225.
    const place = (x / width) * (steps.length - 1);
    const [before = 0, after = 0] = steps.slice(Math.floor(place));
    const cover = before + (after - before) * (place % 1);
    for (let y = Math.round(height * 0.15); y < height * 0.62; y++) {
      const visible = page.map(
        (channel, index) =>
          channel * cover + (data[(y * width + x) * 3 + index] ?? 0) * (1 - cover),
      );
      // White text is hardest to read on the lightest place, so a single light pixel determines
      // the result.
      lightest = Math.max(lightest, luminanceOf(visible));
    }
  }
  return luminanceOf([255, 255, 255]) / lightest;
}

test('white text is readable on the images of all heroes', async () => {
  const start = Date.parse('2027-11-08T00:10:00Z');
  // These are 112 times at intervals of 1.5 hours, which is 16 a day for a week.
  const hours = Array.from({ length: 7 * 16 }, (_, index) => start + index * 1.5 * HOUR);
  const withHeroes = sectionNames.filter((name) => sectionAt(name, start)?.heroes.length);
  const heroes = hours.flatMap((time) =>
    withHeroes.flatMap((name) => sectionAt(name, time)?.heroes ?? []),
  );
  // A title can be a hero at many of these times. The key makes sure that it is drawn and measured
  // once.
  const items = new Map(heroes.map(({ item }) => [`${item.kind}/${item.id}`, item]));
  expect(items.size).toBeGreaterThan(100);
  const pictures = [...items.values()].map(async ({ kind, id, title }) => {
    const picture = titlePicture(kind, String(id), 'hero');
    const svg = picture?.draw(picture.ratio).svg({ width: 192, height: 108 }) ?? '';
    const pixels = await pixelsOf(sharp(Buffer.from(svg)));
    // The same pixels are measured with both covers. The one for right-to-left languages ends
    // after a third of the width, so more of the image shows behind the words.
    for (const [name, steps] of Object.entries(coverOpacities)) {
      const contrast = contrastUnderWords(pixels, steps);
      expect(contrast, `${title}, ${name}`).toBeGreaterThan(4.5);
    }
  });
  await Promise.all(pictures);
});

test.each([
  ['en-US', false],
  ['ar-AE', true],
])('the image of a hero is darker where its text begins: %s', async (locale, isMirrored) => {
  const client = await demoForTest();
  await client.signInAsGuest();
  const headers = { 'Accept-Language': locale };
  const { heroes } = (await client.get('v4/content/kids', { headers })).body;
  const { background } = heroes[0];
  expect(background).toMatchObject({ gradientLeft: !isMirrored, gradientRight: isMirrored });
  const address = background.imageUrl.replace('original', '192x108');
  const picture = sharp(Buffer.from(await (await fetch(address)).arrayBuffer()));
  // contrastUnderWords looks at the left side, so the image is mirrored to measure its right side.
  // Both measurements start from the same sharp object, and `clone` keeps the mirroring of one
  // from affecting the other.
  const contrastAt = async (isRight: boolean) =>
    contrastUnderWords(await pixelsOf(picture.clone().flop(isRight)));
  expect(await contrastAt(isMirrored)).toBeGreaterThan(1.2 * (await contrastAt(!isMirrored)));
});

test('live and recorded fights have images of a ring', () => {
  const now = Date.parse('2027-11-13T20:00:00Z');
  const fights = [
    ...eventsStarting(now - 12 * HOUR, now).filter(({ bouts }) => bouts),
    ...channels
      .flatMap(({ id }) => programmesBetween(id, now - 24 * HOUR, now))
      .filter(({ genre, art }) => genre === 'Combat sports' && art.scene === 'arena')
      .map((programme) => ({ ...programme, kind: 'programme' })),
  ];
  const blueCorner = 'fill="#1f5fd6"';
  // Two kinds mean that both sources above have contributed fights. Otherwise the loop could pass
  // without checking one of them.
  expect(new Set(fights.map(({ kind }) => kind)).size).toBe(2);
  for (const { kind, id, title } of fights) {
    for (const name of ['wide', 'poster', 'cover', 'background']) {
      const picture = titlePicture(kind, String(id), name);
      const svg = picture?.draw(picture.ratio).svg({ width: 480, height: 270 });
      expect(svg, `${title}, ${name}`).toContain(blueCorner);
    }
  }
});

test('images of outdoor sports show athletes', () => {
  const now = Date.parse('2027-11-13T20:00:00Z');
  const days = eventsStarting(now, now + 21 * 24 * HOUR, now).filter(({ sport = '' }) =>
    ['Cycling', 'Outdoor sports'].includes(sport),
  );
  const unseen = days.filter(({ sport, title }) => !athleteIn(title, sport));
  // Regattas and dog races show boats and dogs, not athletes.
  const others = /Regatta|Dogs/;
  expect(unseen.map(({ title }) => title).filter((title) => !others.test(title))).toEqual([]);
  // More than 15 events have to show an athlete, so the test can't pass with a list that is nearly
  // empty.
  expect(days.length).toBeGreaterThan(unseen.length + 15);
});

test('special characters in titles do not break the SVG', () => {
  // The titles include markup, a control character, an empty string and a text that is much too
  // long for the image.
  const odd = ['Salt & <Pepper> "Ltd"', '東京', '\u0000', '', 'Ærø — naïve café', 'x'.repeat(300)];
  for (const title of odd) {
    const motif = {
      title,
      story: title,
      variant: 1,
      art: { scene: 'sea', light: 'day' },
      genres: [],
      about: '',
    } as const;
    const svg = keyArt(motif, 'lettered', 16 / 9).svg({ width: 480, height: 270 }, { title });
    expectWellFormed(svg);
    // A failed calculation would end up in an attribute as one of these words. The SVG would still
    // be well-formed, so expectWellFormed wouldn't notice it.
    expect(svg).not.toMatch(/NaN|Infinity|undefined/);
  }
});
