/*
 * Builds sample pages as plain data and lets a PageManager turn them into views. Helpers nest
 * elements, each a type with its attributes, into a hero for zone A. The manager knows one layout,
 * which is registered when the module loads and therefore before the first render. Each sample
 * fills one screen: its page comes first, and a list of seasons takes the space that is left
 * below.
 */
import { StyleSheet, View } from 'react-native';
import { Styles } from '../../foundation/theme/metrics';
import { type LayoutProps, type PageElement, PageManager } from '../../uikit/PageManager';
import { ButtonType, ThemeProvider } from '../../uikit/theme';
import { tvKitTheme } from '../../views/ComposedPage/tvKitTheme';

const element = ($type: string, attributes: object): PageElement => ({ $type, attributes });
/**
 * Makes one text block for each string, in the same order. The result serves as the tags of a list
 * as well as the paragraphs of a hero.
 */
const texts = (...all: string[]) => all.map((text) => element('textblock', { text }));

/**
 * The action is the same for each button, whatever its text says.
 */
const button = (type: string, text: string) =>
  element('button', { type, text, action: { type: 'play' } });
const buttons = [
  button(ButtonType.PRIMARY, 'Resume'),
  button(ButtonType.SECONDARY, 'Play from the beginning'),
  button(ButtonType.SECONDARY, 'Add to favourites'),
  button(ButtonType.TERTIARY, 'Add to watchlist'),
];
/**
 * The ids run from 0 to 29 and the titles from Season 1 to Season 30, which makes a long list. The
 * samples share this one element, so each passes its own key when it builds it.
 */
const series = element('series', {
  seasons: { items: Array.from({ length: 30 }, (_, id) => ({ id, title: `Season ${id + 1}` })) },
});

/**
 * The zone stands beside the type and the attributes, not among them, and must be a zone that the
 * layout has. The content keeps the order of the arguments, and all heroes share the same array of
 * buttons.
 */
const hero = (title: string, source: string, ...content: PageElement[]): PageElement => ({
  $zone: 'A',
  ...element('hero', {
    header: element('header', { text: title }),
    image: element('image', { source, resizeMode: 'cover' }),
    actions: buttons,
    content,
  }),
});
const pictureOf = (path: string) => `/images/prod/original/ktx.corvane/${path}/background.jpg`;

const description =
  'A salvage diver comes home to the island where her brother was last seen. Nobody there wants to talk about the winter of the storm.';

/** Example pages in the service's format. The last one has empty and unknown elements. */
const pages: Record<string, PageElement[]> = {
  film: [
    hero(
      'Salt Year',
      pictureOf('video/1010'),
      element('tagList', { tags: texts('2024', '1h 37m', '12+', 'Drama') }),
      element('progressBar', { progress: 2900, duration: 5820 }),
      ...texts(description),
    ),
  ],
  longTexts: [
    hero(
      'Ilva Moreau: One Night at the Foundry, and All the Mornings That Came After It',
      pictureOf('video/1207'),
      element('liveIndicator', { duration: '42m' }),
      element('tagList', {
        tags: texts('2024', '3h 12m', '16+', 'Documentary', 'Concert', 'Music', 'History'),
      }),
      ...texts(`${description} ${description} ${description}`),
    ),
  ],
  nothingToSee: [
    hero('Lost Reel', '', element('progressBar', {}), element('unknown', {}), ...texts('')),
  ],
};

/**
 * Asks the manager for the content of zone A. An element assigned to another zone would not be
 * displayed by this layout.
 */
const Layout = ({ zone }: LayoutProps) => <View style={styles.page}>{zone('A')}</View>;
const manager = new PageManager();
// The name must equal the one passed to render below, and the zones must include those that the
// component asks for.
manager.registerLayout({ name: 'gallery', component: Layout, zones: ['A'] });

/**
 * Example pages as the service describes them, rendered with the default components of `src/uikit/`.
 */
export const DescribedPages = () => (
  <ThemeProvider theme={tvKitTheme}>
    {Object.entries(pages).map(([name, elements]) => (
      <View key={name} testID={`described-${name}`} style={styles.screen}>
        {manager.render('gallery', { elements })}
        <View style={styles.row}>{manager.build(series, { key: name })}</View>
      </View>
    ))}
  </ThemeProvider>
);

/**
 * A sample is exactly as large as the screen and clips its content, so that the page with long
 * texts can't run into the next sample.
 */
const styles = StyleSheet.create({
  screen: {
    width: Styles.DEVICE_WIDTH,
    height: Styles.DEVICE_HEIGHT,
    overflow: 'hidden',
    backgroundColor: tvKitTheme.colors.background,
  },
  page: { marginHorizontal: tvKitTheme.gutter },
  /** The area below a hero in which the seasons of a series are displayed. */
  row: {
    flex: 1,
    marginHorizontal: tvKitTheme.gutter,
    borderTopWidth: Styles.BORDER,
    borderTopColor: tvKitTheme.colors.primary,
  },
});
