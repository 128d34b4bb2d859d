import { cp, readdir } from 'node:fs/promises';
import { join, resolve } from 'node:path';
import { build, type Plugin } from 'vite';

const packages = ['react', 'react-dom', 'react-dom/client'];

/** Makes modules add their style sheets to the page, like Vite's development server does. */
const importStyleSheets: Plugin = {
  name: 'import-style-sheets',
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
 * Streaming engines are built to separate files. Only few tests need them, and loading a large file takes
 * longer than most tests.
 */
const engines = { hls: /hls/, dash: /dashjs|engine.dash/, shaka: /shaka/ };
const separateFiles = [
  ...Object.values(engines),
  /(date-fns|dayjs).locale/,
  /mux-embed/,
  /test.pages/,
];
const isSeparate = (id: string) => separateFiles.some((files) => files.test(id));
const webPlayerFiles = /src.webPlayer|Video.web\b/;

const groups = [
  { name: 'common', test: (id: string) => !webPlayerFiles.test(id) && !isSeparate(id) },
  { name: 'webPlayer', test: (id: string) => !isSeparate(id) },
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
 * Builds the client so that a page can import each source file by its path. Most code is in one common
 * file, so that a page loads a few files instead of hundreds. Each module in it still runs only when it is
 * first imported.
 */
export async function buildModules(outDir: string) {
  const files = (await sourceFiles()).map((file) => [file, resolve(file)]);
  await build({
    logLevel: 'error',
    plugins: [importStyleSheets],
    // Build React as in a release, without its slow development checks. `NODE_ENV` below does the rest.
    oxc: { jsx: { development: false } },
    define: {
      // The page sets its platform; see `openModules`.
      __BUILD__: 'globalThis.__BUILD__',
      // With the value "test", which the test runner sets, animations would jump to their end.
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
          // Give these groups a higher priority than those in the configuration of the client's build.
          codeSplitting: {
            groups: groups.map((group, index) => ({ priority: 9 - index, ...group })),
          },
          // Keep the names of functions: some tests check which components were rendered.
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
