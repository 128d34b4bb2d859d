/*
 * Maps the font names of the settings to files of the Fontsource packages and reads them from
 * `node_modules`, relative to the working directory. Nothing is cached, so each call for a known
 * name reads the file again.
 */
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';

const roboto = (weight: number) => `roboto/files/roboto-latin-${weight}-normal`;
const franklin = (weight: number) => `libre-franklin/files/libre-franklin-latin-${weight}-normal`;
const condensed = 'roboto-condensed/files/roboto-condensed-latin-700-normal';

/**
 * Several names may share a file. The paths have no extension, because `fontFile` appends it.
 */
const files: Record<string, string> = {
  'LibreFranklin-Regular': franklin(400),
  'LibreFranklin-Medium': franklin(500),
  'LibreFranklin-SemiBold': franklin(600),
  'LibreFranklin-Bold': franklin(700),
  'Roboto-Regular': roboto(400),
  'Roboto-Medium': roboto(500),
  'Roboto-Bold': roboto(700),
  'RobotoCondensed-Bold': condensed,
  'poppins-bold-webfont': 'poppins/files/poppins-latin-700-normal',
  'robotocondensed-bold-webfont': condensed,
};

/**
 * Reads a web font by its name in the tenant's settings. Returns undefined if there is no such font.
 */
export function fontFile(name: string): Promise<Buffer> | undefined {
  // `hasOwn` keeps inherited names such as `constructor` from counting as fonts.
  const file = Object.hasOwn(files, name) ? files[name] : undefined;
  return file === undefined
    ? undefined
    : readFile(join('node_modules/@fontsource', `${file}.woff2`));
}
