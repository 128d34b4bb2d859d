/*
 * Calls the plugin's `generateBundle` hook directly, with a made-up bundle and a `this` that only
 * collects emitted files. The package folders are real ones in `node_modules`, so their licence
 * texts are too.
 */
import { expect, test } from 'vitest';
import { licences } from './licences';

test('licences.txt contains the notices of each package once, also for fonts', () => {
  const emitted: { source: string }[] = [];
  const { generateBundle } = licences() as unknown as {
    generateBundle(this: object, options: object, bundle: object): void;
  };
  // Two modules of React must lead to one notice. The font is an asset, so its package is found
  // through `originalFileNames` instead of `moduleIds`.
  generateBundle.call(
    { emitFile: (file: { source: string }) => emitted.push(file) },
    {},
    {
      'client.js': {
        type: 'chunk',
        moduleIds: ['index.js', 'jsx-runtime.js'].map(
          (file) => `${process.cwd()}/node_modules/react/${file}`,
        ),
      },
      'font.woff2': {
        type: 'asset',
        originalFileNames: ['node_modules/@fontsource/roboto/files/roboto-latin-400-normal.woff2'],
      },
    },
  );
  const [{ source } = { source: '' }] = emitted;
  expect(source.match(/^\S+ \d\S* \(.+\)$/gm)).toEqual([
    expect.stringMatching(/^@fontsource\/roboto .* \(OFL-1.1\)$/),
    expect.stringMatching(/^react .* \(MIT\)$/),
  ]);
  expect(source).toContain('SIL OPEN FONT LICENSE');
  expect(source).toContain('Permission is hereby granted, free of charge');
});
