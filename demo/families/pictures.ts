import { Answer, found } from '../core/answer';
import { forAnyone } from '../core/routes';
import { avatar } from '../pictures/avatars';
import { brandPicture } from '../pictures/brand';
import { fontFile } from '../pictures/fonts';
import { icon } from '../pictures/icons';
import type { Picture } from '../pictures/picture';
import { sizeOf } from '../pictures/size';
import { titlePicture } from '../pictures/titlePicture';
import { REALM } from '../records';

/** What lies under an address never changes. */
const forGood = { 'Cache-Control': 'public, max-age=31536000, immutable' };

function sent(picture: Picture | undefined, wanted: string): Answer {
  const { ratio, draw, isWhole, title } = found(picture, 'picture');
  const size = sizeOf(wanted, ratio);
  return new Answer(200, draw(size.width / size.height).svg(size, { title, isWhole }), {
    'Content-Type': 'image/svg+xml',
    ...forGood,
  });
}

const folders: Record<string, (name: string) => Picture | undefined> = {
  settings: brandPicture,
  avatars: avatar,
  icons: icon,
};

/** The name of a drawing without its ending; other endings name nothing here. */
const drawingIn = (file: string) => (file.endsWith('.svg') ? file.slice(0, -'.svg'.length) : '');

export const picturesRoutes = [
  forAnyone.get(`/images/prod/original/${REALM}/fonts/:name`, async ({ params }) => {
    const font = await found(fontFile(params.name), 'font');
    return new Answer(200, font, { 'Content-Type': 'font/woff2', ...forGood });
  }),

  forAnyone.get(`/images/prod/:size/${REALM}/:folder/:file`, ({ params }) => {
    const { size, folder, file } = params;
    const find = Object.hasOwn(folders, folder) ? folders[folder] : undefined;
    return sent(find?.(drawingIn(file)), size);
  }),

  forAnyone.get(`/images/prod/:size/${REALM}/:kind/:id/:file`, ({ params }) => {
    const { size, kind, id, file } = params;
    return sent(titlePicture(kind, id, drawingIn(file)), size);
  }),
];
