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

/** What lies under an address never changes. */
const forGood = { 'Cache-Control': 'public, max-age=31536000, immutable' };

/**
 * How a drawing is sent, by the ending of its address. Logos and icons go as they are drawn; a
 * slow set takes key art many times faster as a photo.
 */
const endings: Record<string, (svg: string) => Promise<HttpResponse>> = {
  svg: async (svg) => new HttpResponse(200, svg, { 'Content-Type': 'image/svg+xml', ...forGood }),
  // A drawing costs a slow set a document of its own.
  png: async (svg) =>
    new HttpResponse(200, await sharp(Buffer.from(svg)).png().toBuffer(), {
      'Content-Type': 'image/png',
      ...forGood,
    }),
  jpg: async (svg) =>
    new HttpResponse(200, await sharp(Buffer.from(svg)).jpeg({ quality: 84 }).toBuffer(), {
      'Content-Type': 'image/jpeg',
      ...forGood,
    }),
};

/** By their drawing, since most of the time goes into making a photo of it. */
const made = new Map<string, Promise<HttpResponse>>();

async function sent(file: string, wanted: string, find: (name: string) => Picture | undefined) {
  const [name = '', ending = ''] = file.split('.');
  const send = requireFound(
    Object.hasOwn(endings, ending) ? endings[ending] : undefined,
    'picture',
  );
  const picture = requireFound(find(name), 'picture');
  const size = sizeOf(wanted, picture.ratio);
  const drawing = picture.draw(size.width / size.height).svg(size, picture);
  const key = ending + drawing;
  const answer = made.get(key) ?? send(drawing);
  made.set(key, answer);
  return answer;
}

const folders: Record<string, (name: string) => Picture | undefined> = {
  settings: brandPicture,
  avatars: avatar,
  crests: teamCrest,
  icons: icon,
};

export const picturesRoutes = [
  forAnyone.get(`/images/prod/original/${REALM}/fonts/:name`, async ({ params }) => {
    const font = await requireFound(fontFile(params.name), 'font');
    return new HttpResponse(200, font, { 'Content-Type': 'font/woff2', ...forGood });
  }),

  forAnyone.get(`/images/prod/:size/${REALM}/:folder/:file`, ({ params }) => {
    const { size, folder, file } = params;
    const find = Object.hasOwn(folders, folder) ? folders[folder] : undefined;
    return sent(file, size, requireFound(find, 'folder'));
  }),

  forAnyone.get(`/images/prod/:size/${REALM}/:kind/:id/:file`, ({ params }) => {
    const { size, kind, id, file } = params;
    return sent(file, size, (name) => titlePicture(kind, id, name));
  }),
];
