import type { KnipConfig } from 'knip';

/** Entry points of pages, commands and builds. */
const entryPoints = [
  'index.html',
  'player.html',
  'scripts/*.{html,mjs}',
  'demo/media/make/make.mjs',
  'vite.config.ts',
  // Loaded at runtime by file name, by commands and the development server.
  'demo/{server,shared}.ts',
  'scripts/benchViewer.ts',
  // Added to builds by `vite.config.ts` and `scripts/engines.ts`.
  'src/platform/{polyfills,gapPolyfill,vectors}.ts',
  'src/views/Video/web/PlayerView.tsx',
];

/**
 * Files with exports that this client doesn't use, or not all of them. They are kept on purpose. A
 * single export is kept by `@public` in its comment, followed by what it is for.
 */
const keptFiles = [
  // Complete lists of the names used by the service, devices and reports, also those that nobody needs
  // yet.
  'src/**/vocabulary.ts',
  'src/focus/remoteKeys.ts',
  'src/foundation/analytics/analyticsEvents.ts',
  'src/localisation/labelKeys.ts',
  'src/webPlayer/engine/tizen/avplay.ts',

  // Checks for every platform, also those that nobody needs yet.
  'src/foundation/identity.ts',
  'src/platform/detection.ts',

  // Component libraries, of which a client uses a part.
  'src/cardkit/{guideTime.ts,icons.tsx}',
  'src/uikit/dates.ts',
  'src/webPlayer/controls/index.ts',

  // Optional parts of the web player. `playerConfiguration.ts` selects the ones that this client uses.
  'src/webPlayer/engine/**/{add*,*Plugin}.ts',

  // The previous player of devices that run the client in their browser.
  'src/views/Video/olderStreams/*.ts',
  'src/views/Video/web/VideoContextWeb.tsx',

  // Used on other devices, screens or realms. Each file says which.
  'src/focus/calculateFocusGuideFooter.ts',
  'src/foundation/Platform.ts',
  'src/foundation/realm/customizations.ts',
  'src/lib/store/menu/{selectors,sideMenu}.ts',
  'src/libraries/ConsentManager/replaceUrlTokens.ts',
  'src/realtime/WebSocketHandlers.ts',
  'src/webPlayer/controls/helpers/onWindowResize.ts',
];

const toImports = (addresses: Iterable<RegExpMatchArray>) =>
  Array.from(addresses, ([, address]) => `import '${address}';`).join('\n');

export default {
  // Entries that end with "!" are also checked with `--production`, which ignores the tests.
  entry: [
    ...[...entryPoints, ...keptFiles].map((file) => `${file}!`),
    '**/*.test.{ts,tsx}',
    'test/{freshModules,setup}.ts',
    'test/pages/*',
  ],
  project: [
    '*.html!',
    '{config,demo,scripts,src}/**/*.{css,html,mjs,ts,tsx}!',
    '!**/{*.test,testing}.{ts,tsx}!',
    'test/**/*',
  ],
  include: ['dependencies', 'exports', 'files', 'types'],
  ignoreExportsUsedInFile: true,
  // `@internal` marks exports that only tests use. Report the tag when other code uses them, too.
  treatTagHintsAsErrors: true,
  // Find the scripts that HTML pages load, and the style sheets and fonts that style sheets load.
  compilers: {
    html: (page: string) => toImports(page.matchAll(/<script[^>]* src="\/?([^"]+)"/g)),
    css: (sheet: string) => toImports(sheet.matchAll(/(?:@import |url\()"(?!data:)([^"]+)"/g)),
  },
  // `src/components/flags.ts` imports its images with a glob pattern, which knip doesn't follow.
  ignoreDependencies: ['flag-icons'],
  // Ignore command-line programs, and fonts that the demo service opens by path.
  rules: { devDependencies: 'off' },
  // These plugins would run `vite.config.ts`, and ignore it with `--production`.
  vite: false,
  vitest: false,
} satisfies KnipConfig;
