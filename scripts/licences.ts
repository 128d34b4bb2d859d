import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import type { Plugin } from 'vite';

const fileName = 'licences.txt';
const line = `\n\n${'-'.repeat(80)}\n\n`;

/** Returns a package's name and version with the texts of its licence and notice files. */
function noticesOf(folder: string): string {
  const { name, version, license } = JSON.parse(readFileSync(join(folder, 'package.json'), 'utf8'));
  const notices = readdirSync(folder)
    .filter((file) => /^(licen[cs]e|copying|notice)/i.test(file))
    .map((file) => readFileSync(join(folder, file), 'utf8').trim());
  return [`${name} ${version} (${license})`, ...notices].join('\n\n');
}

/** Writes `licences.txt` with the notices of all bundled packages, as their licences require. */
export function licences(): Plugin {
  return {
    name: 'licences',
    apply: 'build',
    generateBundle({ dir = '' }, bundle) {
      const sources = Object.values(bundle).flatMap((file) =>
        file.type === 'chunk' ? file.moduleIds : file.originalFileNames,
      );
      const folders = sources.flatMap(
        (source) => /^.*node_modules\/(@[^/]+\/)?[^/]+/.exec(resolve(source))?.[0] ?? [],
      );
      // Keep the notices that an earlier build has written to the same folder: `player.html` is built
      // after the client.
      const file = join(dir, fileName);
      const known = existsSync(file) ? readFileSync(file, 'utf8') : '';
      const notices = [...new Set(folders)].map(noticesOf).filter((one) => !known.includes(one));
      const source = [...(known ? [known] : []), ...notices.sort()].join(line);
      this.emitFile({ type: 'asset', fileName, source });
    },
  };
}
