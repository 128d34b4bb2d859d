import sharp from 'sharp';
import { expect, test } from 'vitest';
import { seasons, videos } from '../catalogue/catalogue';
import { programmesBetween } from '../catalogue/guide';
import { channels, films, playlists, series } from '../catalogue/titles';
import { keyArt } from '../pictures/keyArt';
import { titlePicture } from '../pictures/titlePicture';
import { demoForTest } from '../testing';

const [film] = films;
const [channel] = channels;
const folder = `video/${film?.id}`;

async function pictures() {
  const client = await demoForTest();
  return (path: string, size = 'original') =>
    client.get(`${client.address}/images/prod/${size}/ktx.corvane/${path}`);
}

/** Fails where a tag or a reference is not closed, as the parser of a television would. */
function expectWellFormed(svg: string) {
  const open: string[] = [];
  const rest = svg.replace(
    /<(\/?)([a-zA-Z]+)((?:\s[\w-]+="[^"<&]*")*)(\/?)>/g,
    (_, end, name, _attributes, closed) => {
      if (end) expect(open.pop()).toBe(name);
      else if (!closed) open.push(name);
      return '';
    },
  );
  expect(open).toEqual([]);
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
])('%s at %s is refused with %i', async (path, size, status) => {
  expect((await (await pictures())(path, size)).status).toBe(status);
});

test('key art comes as a photo of the size that was asked for', async () => {
  const { address } = await demoForTest();
  const place = `${address}/images/prod/480x270/ktx.corvane/${folder}/wide.jpg`;
  const photo = Buffer.from(await (await fetch(place)).arrayBuffer());
  expect(await sharp(photo).metadata()).toMatchObject({ format: 'jpeg', width: 480, height: 270 });
  expect(photo.length).toBeLessThan(40_000);
});

test('a channel has a logo, and a programme a still', async () => {
  const get = await pictures();
  expect((await get(`channel/${channel?.id}/logo.svg`, 'AUTOx48')).body).toContain('height="48"');
  const [programme] = programmesBetween(channel?.id ?? 0, 0, 1);
  expect((await get(`programme/${programme?.id}/wide.svg`)).status).toBe(200);
});

test('every picture and font that the settings and the menus name is there', async () => {
  const client = await demoForTest();
  await client.signInAsGuest();
  const settings = await client.get('/realm-settings/realm/ktx.corvane');
  const menus = await client.get('/navigation/menu/TV');
  const text = JSON.stringify([settings.body, menus.body]);
  const addresses = new Set(text.match(/http[^"]+\/images\/prod\/[^"]+/g));
  expect(addresses.size).toBeGreaterThan(40);
  for (const address of addresses) {
    expect([address, (await client.get(address)).status]).toEqual([address, 200]);
  }
});

test('every title of the catalogue is drawn as light, well-formed pictures', () => {
  for (const { kind, id, title } of [...videos, ...series, ...seasons, ...playlists, ...channels]) {
    for (const name of ['wide', 'poster', 'background']) {
      const picture = titlePicture(kind, String(id), name);
      const svg = picture?.draw(picture.ratio).svg({ width: 480, height: 270 }, picture) ?? '';
      expectWellFormed(svg);
      expect(svg, `${title}, ${name}`).toContain('</svg>');
      expect(svg.length, `${title}, ${name}`).toBeLessThan(16_000);
    }
  }
});

test('a title may hold anything', () => {
  const odd = ['Salt & <Pepper> "Ltd"', '東京', '\u0000', '', 'Ærø — naïve café', 'x'.repeat(300)];
  for (const title of odd) {
    const motif = {
      title,
      story: title,
      turn: 1,
      art: { scene: 'sea', light: 'day' },
      about: '',
    } as const;
    const svg = keyArt(motif, 'lettered', 16 / 9).svg({ width: 480, height: 270 }, { title });
    expectWellFormed(svg);
    expect(svg).not.toMatch(/NaN|Infinity|undefined/);
  }
});
