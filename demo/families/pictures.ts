import sharp from 'sharp';
import { HttpResponse, requireFound } from '../core/http';
import { forAnyone } from '../core/routes';
import { avatar } from '../pictures/avatars';
import { brandPicture } from '../pictures/brand';
import { teamCrest } from '../pictures/crests';
import { fontFile } from '../pictures/fonts';
import { icon } from '../pictures/icons';
import type { Picture } from '../pictures/picture';
import { sizeOf } from '../pictures/size';
import { titlePicture } from '../pictures/titlePicture';
import { REALM } from '../records/records';

/**
 * Headers for images and fonts. Clients can cache them forever, because the file at a URL never
 * changes.
 */
const cacheForever = { 'Cache-Control': 'public, max-age=31536000, immutable' };

/**
 * Functions that convert an SVG image to the format in its URL. Icons are requested as SVG, logos as
 * PNG and key art as JPEG. Slow devices display PNG and JPEG much faster than SVG, for which the
 * browser has to create a document.
 */
const encoders: Record<string, (svg: string) => Promise<HttpResponse>> = {
  svg: async (svg) =>
    new HttpResponse(200, svg, { 'Content-Type': 'image/svg+xml', ...cacheForever }),
  png: async (svg) =>
    new HttpResponse(200, await sharp(Buffer.from(svg)).png().toBuffer(), {
      'Content-Type': 'image/png',
      ...cacheForever,
    }),
  jpg: async (svg) =>
    new HttpResponse(200, await sharp(Buffer.from(svg)).jpeg({ quality: 84 }).toBuffer(), {
      'Content-Type': 'image/jpeg',
      ...cacheForever,
    }),
};

/**
 * Responses by file extension and SVG code. Encoding an image takes much longer than creating its SVG
 * code.
 */
const cachedResponses = new Map<string, Promise<HttpResponse>>();

async function sendPicture(
  file: string,
  requestedSize: string,
  find: (name: string) => Picture | undefined,
) {
  const [name = '', extension = ''] = file.split('.');
  const send = requireFound(
    Object.hasOwn(encoders, extension) ? encoders[extension] : undefined,
    'picture',
  );
  const picture = requireFound(find(name), 'picture');
  const size = sizeOf(requestedSize, picture.ratio);
  const drawing = picture.draw(size.width / size.height).svg(size, picture);
  const key = extension + drawing;
  const response = cachedResponses.get(key) ?? send(drawing);
  cachedResponses.set(key, response);
  return response;
}

const picturesByFolder: Record<string, (name: string) => Picture | undefined> = {
  settings: brandPicture,
  avatars: avatar,
  crests: teamCrest,
  icons: icon,
};

export const picturesRoutes = [
  forAnyone.get(`/images/prod/original/${REALM}/fonts/:name`, async ({ params }) => {
    const font = await requireFound(fontFile(params.name), 'font');
    return new HttpResponse(200, font, { 'Content-Type': 'font/woff2', ...cacheForever });
  }),

  forAnyone.get(`/images/prod/:size/${REALM}/:folder/:file`, ({ params }) => {
    const { size, folder, file } = params;
    const find = Object.hasOwn(picturesByFolder, folder) ? picturesByFolder[folder] : undefined;
    return sendPicture(file, size, requireFound(find, 'folder'));
  }),

  forAnyone.get(`/images/prod/:size/${REALM}/:kind/:id/:file`, ({ params }) => {
    const { size, kind, id, file } = params;
    return sendPicture(file, size, (name) => titlePicture(kind, id, name));
  }),
];
