/*
 * Serves the menus in two formats, and texts by key. Both menu formats are made from the same
 * `main` entries through `itemOf`, which translates the title for the request's language, so a new
 * entry appears in both. The endpoint for texts instead returns every locale at once and leaves
 * the choice to the client.
 */
import { DEFAULT_LOCALE, localeOf, locales, type TextKey, texts } from '../catalogue/texts';
import { validateFields } from '../core/body';
import { requireFound } from '../core/http';
import { type Call, forApp, forViewer } from '../core/routes';
import { pictureOf } from '../records/records';

interface Entry {
  icon: string;
  text: TextKey;
  /** What the entry opens: a section of the service, or a screen of the client. */
  opens: { section: string } | { view: string };
}

/**
 * One name serves as icon, text and section, so a new page needs all three under the same name.
 */
const page = (name: TextKey): Entry => ({ icon: name, text: name, opens: { section: name } });
const view = (name: string, icon: string, text: TextKey): Entry => ({
  icon,
  text,
  opens: { view: name },
});

/**
 * The entry has its own constant because the older menu format finds the featured entry by
 * identity. Another call of `page('home')` would make an equal object that doesn't match.
 */
const home = page('home');

const main = [
  view('search', 'search', 'search'),
  home,
  view('LiveNow', 'live', 'liveNow'),
  page('guide'),
  page('film'),
  page('series'),
  page('sport'),
  page('kids'),
];

const menus = {
  TV: [
    { type: 'PRIMARY', layout: 'SIDEBAR', entries: main },
    { type: 'SECONDARY', layout: 'TOP_RIGHT', entries: [view('account', 'account', 'account')] },
  ],
};

const itemOf = ({ icon, text, opens }: Entry, { headers, origin }: Call) => ({
  type: 'section' in opens ? 'SECTION' : 'VIEW',
  title: texts[text][localeOf(headers)],
  data: opens,
  style: { iconUrl: pictureOf(origin, `icons/${icon}.svg`) },
});

export const navigationRoutes = [
  forViewer.get('/api/v2/navigation/menu/:device', (call) => {
    // The name is compared with "TV" and not used as a key of `menus`, where "constructor" would
    // find an inherited property.
    const { device } = call.params;
    return {
      menus: requireFound(device === 'TV' ? menus.TV : undefined, 'menu').map(
        ({ entries, ...menu }) => ({
          ...menu,
          items: entries.map((entry) => itemOf(entry, call)),
        }),
      ),
    };
  }),

  forViewer.get('/api/v2/menu-items', (call) =>
    main.map((entry) => {
      // `opens` has a single property, whose value becomes the title of the table: { section:
      // 'film' } turns into { section: 'film', title: 'film' }.
      const { type, title } = itemOf(entry, call);
      const [name] = Object.values(entry.opens);
      const externalDataTable = { ...entry.opens, title: name };
      return { type, title, externalDataTable, featured: entry === home };
    }),
  ),

  forApp.post('/api/v2/texts', ({ body }) => {
    const keys = validateFields(body, { body: 'list' }).body;
    // Starting from the known texts means that unknown keys are skipped and repeated ones have no
    // effect.
    const asked = Object.entries(texts).filter(([key]) => keys.includes(key));
    return {
      defaultLocale: DEFAULT_LOCALE,
      translations: Object.fromEntries(
        locales.map((locale) => [
          locale,
          Object.fromEntries(asked.map(([key, text]) => [key, text[locale]])),
        ]),
      ),
    };
  }),
];
