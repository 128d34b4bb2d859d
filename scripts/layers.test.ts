/*
 * Checks the import rules of `layers.grit` by linting a small made-up source tree. Each case
 * becomes a file with a single import. Biome runs once over the whole folder before the tests, and
 * each test then looks for its own file in the shared output.
 */
import { spawnSync } from 'node:child_process';
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join, resolve } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';

/**
 * An empty `sentence` means that the import is allowed and that the linter must not mention the
 * file.
 */
const cases: [file: string, imported: string, sentence: string][] = [
  ['config/a.ts', '../src/platform/a', 'config/ is a lower layer than src/platform/'],
  ['src/platform/a.ts', '../lib/store/a', 'src/platform/ is a lower layer than src/lib/store/'],
  [
    'src/platform/b.ts',
    '../webPlayer/engine/a',
    'Only src/views/Video/web/ may import the web player',
  ],
  ['src/lib/store/a.ts', '../../webPlayer/engine/a', 'Only src/views/Video/web/ may import'],
  ['src/views/Video/a.ts', '../../webPlayer/controls/a', 'Only src/views/Video/web/ may import'],
  ['src/views/Video/web/a.ts', '../../../webPlayer/controls/a', ''],
  ['src/webPlayer/engine/a.ts', '../controls/a', 'src/webPlayer/engine/ is a lower layer than'],
  // These folders have the names of layers, but belong to the web player.
  ['src/webPlayer/controls/menus/a.ts', '../components/a', ''],
  ['src/webPlayer/engine/config/a.ts', '../../../platform/a', ''],
  ['src/session/a.ts', '../alerts/a', ''],
  ['src/screens/a.ts', '../views/a', ''],
  ['src/brandNew/a.ts', '../platform/a', 'This folder belongs to no layer yet'],
];

const folder = mkdtempSync(join(tmpdir(), 'layers-'));
afterAll(() => rmSync(folder, { recursive: true }));

let messages: string[];
beforeAll(() => {
  const write = (file: string, text: string) => {
    mkdirSync(dirname(join(folder, file)), { recursive: true });
    writeFileSync(join(folder, file), text);
  };
  // The path of the plugin has to be absolute, because Biome runs in the temporary folder and not
  // in the project.
  write('biome.json', JSON.stringify({ plugins: [resolve('layers.grit')] }));
  for (const [file, imported] of cases) write(file, `export * from '${imported}';\n`);
  const biome = resolve('node_modules/@biomejs/biome/bin/biome');
  // The concise reporter puts path and message on one line, which the search by file name relies
  // on. Without a limit on diagnostics, none of the later cases is cut off.
  const words = ['lint', '--reporter=concise', '--max-diagnostics=none', '.'];
  const { stdout, stderr } = spawnSync(process.execPath, [biome, ...words], {
    cwd: folder,
    encoding: 'utf8',
  });
  messages = `${stdout}${stderr}`.split('\n');
});

test.each(cases)('%s imports %s: %s', (file, _, sentence) => {
  // A file without a message yields an empty string. That passes for an allowed import but fails
  // for a forbidden one, so a linter that doesn't start can't pass unnoticed.
  const message = messages.find((line) => line.includes(file)) ?? '';
  if (sentence) expect(message).toContain(sentence);
  else expect(message).toBe('');
});
