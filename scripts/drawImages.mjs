import sharp from 'sharp';

/** Generates the client's built-in images. Run it with `node scripts/drawImages.mjs`. */

const folder = new URL('../src/assets/images/', import.meta.url).pathname;

const gradient = (...colors) => {
  const stops = colors.map(
    ([offset, color, opacity = 1]) =>
      `<stop offset="${offset}" stop-color="${color}" stop-opacity="${opacity}"/>`,
  );
  return `<defs><linearGradient id="shade" x2="0" y2="1">${stops.join('')}</linearGradient></defs>`;
};

/**
 * Returns a placeholder image for a card: a dark surface with a symbol in its middle. `mark` is the SVG
 * code of the symbol, which is centred at (0, 0) and up to 100 units wide.
 */
const card = (width, height, mark) => ({
  width,
  height,
  drawing: `${gradient([0, '#262a33'], [1, '#191c22'])}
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

/**
 * Returns a placeholder for a fighter's missing photo: a figure in guard position that fades out
 * towards the feet.
 */
const fighter = (body, arms, gloves) => ({
  width: 240,
  height: 600,
  drawing: `${gradient([0.42, '#fff'], [0.84, '#fff', 0])}
    <mask id="fade"><rect width="240" height="600" fill="url(#shade)"/></mask>
    <g mask="url(#fade)" stroke-linecap="round" stroke-linejoin="round">
      <path fill="${body}" d="M96 150 h48 v52 c4 16 58 18 70 46 c8 20 -14 90 -20 130 c-4 30 2 60 4 90
        l10 132 h-176 l10 -132 c2 -30 8 -60 4 -90 c-6 -40 -28 -110 -20 -130 c12 -28 66 -30 70 -46 z"/>
      <ellipse cx="120" cy="134" rx="43" ry="55" fill="${arms}"/>
      <path fill="none" stroke="${arms}" stroke-width="42"
        d="M46 262 L36 352 L72 262 M194 262 L204 352 L168 262"/>
      <g fill="${gloves}">
        <rect x="46" y="182" width="62" height="72" rx="29"/>
        <rect x="132" y="182" width="62" height="72" rx="29"/>
        <rect x="52" y="260" width="46" height="16" rx="6"/>
        <rect x="142" y="260" width="46" height="16" rx="6"/>
      </g>
    </g>`,
});

const images = {
  'card-dummy': card(480, 270, play),
  'playlist-dummy': card(400, 440, stack),
  'poster-thumbnail': card(300, 420, play),
  'section-thumbnail': card(300, 300, tiles.join('')),
  'profile-placeholder-blue': fighter('#173a86', '#2350ae', '#4a7ae0'),
  'profile-placeholder-red': fighter('#7d1626', '#a82036', '#e0485e'),
  loader: {
    width: 128,
    height: 128,
    // Use few colours to keep the file small. The edges are still smooth.
    colours: 8,
    drawing: `<circle cx="64" cy="64" r="54" fill="none" stroke="#fff" stroke-width="11"
      stroke-linecap="round" pathLength="360" stroke-dasharray="275 85"/>`,
  },
};

for (const [name, { width, height, colours, drawing }] of Object.entries(images)) {
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">${drawing}</svg>`;
  const { size } = await sharp(Buffer.from(svg))
    .png({ compressionLevel: 9, effort: 10, colours })
    .toFile(`${folder}${name}.png`);
  console.log(`${name}.png ${size}`);
}
