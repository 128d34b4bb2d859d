import { cp, readdir } from 'node:fs/promises';
import { join, resolve } from 'node:path';
import { build, type Plugin } from 'vite';

const packages = ['react', 'react-dom', 'react-dom/client'];

/** Lets a module bring its style sheet itself, as it does while developing. */
const stylesWithTheirModule: Plugin = {
  name: 'styles-with-their-module',
  enforce: 'pre',
  resolveId(source, importer) {
    if (source.endsWith('.css') && importer) return `\0${resolve(importer, '..', source)}.js`;
  },
  load(id) {
    if (!id.startsWith('\0') || !id.endsWith('.css.js')) return;
    const file = JSON.stringify(`${id.slice(1, -'.js'.length)}?inline`);
    return `import textContent from ${file};
      document.head.append(Object.assign(document.createElement('style'), { textContent }));`;
  },
};

/**
 * In files of their own, since few tests need them: a page takes longer to read a large file than
 * most tests take.
 */
const engines = { hls: /hls/, dash: /dashjs|engine.dash/, shaka: /shaka/ };
const alone = [...Object.values(engines), /(date-fns|dayjs).locale/, /test.pages/];
const isAlone = (id: string) => alone.some((files) => files.test(id));
const ofWebPlayer = /src.webPlayer|Video.web\b/;

const groups = [
  { name: 'common', test: (id: string) => !ofWebPlayer.test(id) && !isAlone(id) },
  { name: 'webPlayer', test: (id: string) => !isAlone(id) },
  ...Object.entries(engines).map(([name, test]) => ({ name, test })),
];

async function sourceFiles() {
  const folders = ['src', 'config', 'test/pages'].map(async (folder) =>
    (await readdir(folder, { recursive: true })).map((file) => join(folder, file)),
  );
  const files = (await Promise.all(folders)).flat();
  return files.filter((file) => /(?<!\.test|\.d|\/testing)\.tsx?$/.test(file));
}

/**
 * Builds the client so that a page can still import each source file by its path. What they have in
 * common is one file, of which a module runs when it is first imported: a page loads a few files, not
 * hundreds.
 */
export async function buildModules(outDir: string) {
  const files = (await sourceFiles()).map((file) => [file, resolve(file)]);
  await build({
    logLevel: 'error',
    plugins: [stylesWithTheirModule],
    // Together with NODE_ENV: React as in the built client, without the checks that slow it down.
    oxc: { jsx: { development: false } },
    define: {
      // A page says for which set it is; see openModules.
      __BUILD__: 'globalThis.__BUILD__',
      // In a test, the toolkit would end its animations at once.
      'process.env.NODE_ENV': '"production"',
    },
    build: {
      outDir,
      emptyOutDir: true,
      assetsInlineLimit: 0,
      modulePreload: false,
      rolldownOptions: {
        input: Object.fromEntries([...files, ...packages.map((name) => [`@id/${name}`, name])]),
        preserveEntrySignatures: 'exports-only',
        output: {
          strictExecutionOrder: true,
          // Before those of the client's build.
          codeSplitting: {
            groups: groups.map((group, place) => ({ priority: 9 - place, ...group })),
          },
          // Some tests ask which components were drawn.
          minify: {
            compress: { keepNames: { function: true, class: true } },
            mangle: { keepNames: true },
          },
          entryFileNames: '[name].js',
          assetFileNames: ({ originalFileNames: [file] }) =>
            file ?? 'assets/[name]-[hash][extname]',
        },
      },
    },
  });
  for (const files of ['index.html', 'src/assets', 'test/pages']) {
    await cp(files, join(outDir, files), { recursive: true });
  }
}
