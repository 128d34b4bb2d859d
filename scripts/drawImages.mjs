import sharp from 'sharp';

/** Draws the client's built-in images anew: `node scripts/drawImages.mjs`. */

const folder = new URL('../src/assets/images/', import.meta.url).pathname;

const shade = (...colors) => {
  const stops = colors.map(
    ([offset, color, opacity = 1]) =>
      `<stop offset="${offset}" stop-color="${color}" stop-opacity="${opacity}"/>`,
  );
  return `<defs><linearGradient id="shade" x2="0" y2="1">${stops.join('')}</linearGradient></defs>`;
};

/** A dark surface with a quiet mark in its middle; the mark is drawn around 0, 0 and 100 wide. */
const card = (width, height, mark) => ({
  width,
  height,
  drawing: `${shade([0, '#262a33'], [1, '#191c22'])}
    <rect width="${width}" height="${height}" fill="url(#shade)"/>
    <g transform="translate(${width / 2} ${height / 2})" fill="#464d5b" stroke="#464d5b"
      stroke-width="0" stroke-linejoin="round" stroke-linecap="round">${mark}</g>`,
});

const play = '<path d="M-17 -27 L29 0 L-17 27 Z" stroke-width="12"/>';
const stack = `<rect x="-50" y="-24" width="100" height="66" rx="9"/>
  <rect x="-40" y="-39" width="80" height="7" rx="3.5" opacity=".7"/>
  <rect x="-30" y="-53" width="60" height="7" rx="3.5" opacity=".4"/>
  <path d="M-8 -4 L12 9 L-8 22 Z" fill="#20232b" stroke="#20232b" stroke-width="5"/>`;
const tiles = [-1, 1]
  .flatMap((x) => [-1, 1].map((y) => [x * 25 - 20, y * 25 - 20, x * y > 0 ? 1 : 0.6]))
  .map(([x, y, o]) => `<rect x="${x}" y="${y}" width="40" height="40" rx="8" opacity="${o}"/>`);

/** A fighter in the light of the corner, as tall as the photos beside the tale of the tape. */
const fighter = (corner, light) => ({
  width: 240,
  height: 600,
  drawing: `${shade([0.3, light], [0.62, corner], [0.92, corner, 0])}
    <g fill="url(#shade)">
      <path d="M120 130 c31 0 50 23 50 57 c0 36 -22 69 -50 69 s-50 -33 -50 -69 c0 -34 19 -57 50 -57z"/>
    </g>`,
});

const images = {
  'card-dummy': card(480, 270, play),
  'playlist-dummy': card(400, 440, stack),
  'poster-thumbnail': card(300, 420, play),
  'section-thumbnail': card(300, 300, tiles.join('')),
  'profile-placeholder-blue': fighter('#1746b8', '#5b86e8'),
  'profile-placeholder-red': fighter('#b3122b', '#e8596c'),
  loader: {
    width: 128,
    height: 128,
    drawing: `<circle cx="64" cy="64" r="54" fill="none" stroke="#fff" stroke-width="11"
      stroke-linecap="round" pathLength="360" stroke-dasharray="275 85"/>`,
  },
};

for (const [name, { width, height, drawing }] of Object.entries(images)) {
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">${drawing}</svg>`;
  const { size } = await sharp(Buffer.from(svg))
    .png({ compressionLevel: 9, effort: 10 })
    .toFile(`${folder}${name}.png`);
  console.log(`${name}.png ${size}`);
}
