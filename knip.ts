import type { KnipConfig } from 'knip';

/** Where pages, commands and builds begin. */
const begins = [
  'index.html',
  'player.html',
  'scripts/*.{html,mjs}',
  'demo/media/make/make.mjs',
  'vite.config.ts',
  // Loaded by their names, by commands and by the development server.
  'demo/{server,shared}.ts',
  'scripts/benchViewer.ts',
  // Taken into builds by `vite.config.ts` and `scripts/engines.ts`.
  'src/platform/{olderEngine,olderGaps,vectors}.ts',
  'src/views/Video/web/PlayerView.tsx',
];

/**
 * Files that stay although this client reads none or only some of what they export. A single export
 * says so itself: after `@public` in its comment stands what it is for.
 */
const kept = [
  // The words of the service, of sets and of reports: whoever looks for one finds them all.
  'src/**/vocabulary.ts',
  'src/focus/remoteKeys.ts',
  'src/foundation/analytics/analyticsEvents.ts',
  'src/localisation/labelKeys.ts',
  'src/webPlayer/engine/tizen/avplay.ts',

  // An answer for each kind of set.
  'src/foundation/identity.ts',
  'src/platform/detection.ts',

  // Kits, from which a client takes what it needs.
  'src/cardkit/{guideTime.ts,icons.tsx}',
  'src/uikit/dates.ts',
  'src/webPlayer/controls/index.ts',

  // What a web player can be given. This client's is put together in `playerConfiguration.ts`.
  'src/webPlayer/engine/**/{add*,*Plugin}.ts',

  // The older player of sets with a browser.
  'src/views/Video/olderStreams/*.ts',
  'src/views/Video/web/VideoContextWeb.tsx',

  // For other sets, screens and realms; each says for which.
  'src/focus/calculateFocusGuideFooter.ts',
  'src/foundation/Platform.ts',
  'src/foundation/realm/customizations.ts',
  'src/lib/store/menu/{selectors,sideMenu}.ts',
  'src/libraries/ConsentManager/replaceUrlTokens.ts',
  'src/realtime/WebSocketHandlers.ts',
  'src/webPlayer/controls/helpers/onWindowResize.ts',
];

const importsOf = (addresses: Iterable<RegExpMatchArray>) =>
  Array.from(addresses, ([, address]) => `import '${address}';`).join('\n');

export default {
  // What ends with "!" counts with `--production`, which leaves the tests out.
  entry: [
    ...[...begins, ...kept].map((file) => `${file}!`),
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
  // `@internal` marks what tests alone use, which has to stay true.
  treatTagHintsAsErrors: true,
  // Pages load their scripts, and style sheets each other and their fonts.
  compilers: {
    html: (page: string) => importsOf(page.matchAll(/<script[^>]* src="\/?([^"]+)"/g)),
    css: (sheet: string) => importsOf(sheet.matchAll(/(?:@import |url\()"(?!data:)([^"]+)"/g)),
  },
  // `src/components/flags.ts` takes its pictures by a pattern.
  ignoreDependencies: ['flag-icons'],
  // Programs, and fonts that the demo service finds by their paths.
  rules: { devDependencies: 'off' },
  // They would run `vite.config.ts`, and leave it out with `--production`.
  vite: false,
  vitest: false,
} satisfies KnipConfig;
