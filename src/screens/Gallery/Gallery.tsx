/*
 * Displays the icons by name, followed by the sheets of sample buttons, cards and pages, in one
 * scrolling view. The list of icons is put together once when the module loads, and its length
 * determines how many rows the icon sheet has and how large a cell is. The page replaces the
 * translate function in the context around the samples, so that components below it find built-in
 * texts.
 */
import type { ComponentProps } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import labels from '../../../config/labels';
import { Icon } from '../../components/icons/Icon';
import { IconName } from '../../components/icons/iconNames';
import { cardBrandIcons } from '../../components/icons/registry';
import { Text } from '../../components/Text';
import type { LabelValues } from '../../foundation/text';
import { fixedColors } from '../../foundation/theme/colors';
import { Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import { TranslationContext, useIsRTL, useTranslate } from '../../localisation/context';
import { labelOf } from '../../localisation/Translation';
import { Buttons } from './Buttons';
import { Cards } from './Cards';
import { Collections } from './Collections';
import { DescribedPages } from './DescribedPages';
import { Live } from './Live';

const { WHITE_COLOR, ERROR_COLOR, TEXT_COLOR, BLACK_COLOR } = fixedColors;
/**
 * Kept out of the sorted icons and added again at the end of the list.
 */
const badges: IconName[] = [IconName.LIVE, IconName.TEXT];
/**
 * The cast is needed because Object.keys returns plain strings, while the names serve below as
 * keys of typed records.
 */
const cards = Object.keys(cardBrandIcons) as (keyof typeof cardBrandIcons)[];
/**
 * Whatever is in neither of the two groups above, so that no icon of those groups is listed twice.
 */
const otherIcons = Object.values(IconName).filter(
  (name) => !badges.includes(name) && !(name in cardBrandIcons),
);
/**
 * The set drops values that occur under more than one key of IconName; a repeated name would give
 * two cells the same React key. Sorting changes otherIcons in place, which does no harm to
 * IconName because filter has made a new array.
 */
const names = [
  ...new Set(otherIcons.sort((one, other) => one.localeCompare(other))),
  ...cards,
  ...badges,
];

/** Sizes and colours that the client uses for some icons instead of the defaults. */
const iconProps: Partial<Record<IconName, Partial<ComponentProps<typeof Icon>>>> = {
  ...Object.fromEntries(cards.map((name) => [name, { width: 60, height: 40 }])),
  [IconName.DISCOVER]: { width: 60, height: 40, fill: WHITE_COLOR },
  [IconName.ACCOUNT]: { fill: WHITE_COLOR },
  [IconName.ADDED_TO_WATCHLIST]: { fill: getTheme().PRIMARY_COLOR },
  [IconName.ANNOTATIONS]: { width: 50, height: 50 },
  [IconName.CHECK_CIRCLE]: { fill: WHITE_COLOR },
  [IconName.LIVE_NOW]: { fill: ERROR_COLOR },
  [IconName.LOCATION]: { width: 40, height: 40 },
  [IconName.STAR_LINE]: { fill: WHITE_COLOR },
  [IconName.TEXT]: { text: '4K' },
};

/** Icons that ignore the `fill` colour and are always dark. They need a light background. */
const darkIcons = new Set<IconName>([
  IconName.CATALOG,
  IconName.FORWARD_TEN,
  IconName.REPLAY_TEN,
  IconName.CREDIT_CARD,
  IconName.VISA,
]);

/**
 * An icon without an entry in iconProps gets its defaults, as spreading undefined adds no props.
 */
function Specimen({ name }: { name: IconName }) {
  // Switches the background and the colour of the name together: changing only the background
  // would put a light name on a light cell.
  const isDark = darkIcons.has(name);
  return (
    <View style={[styles.cell, styles.specimen, isDark && styles.light]}>
      <View style={styles.icon}>
        <Icon name={name} {...iconProps[name]} />
      </View>
      <Text style={[styles.name, isDark && styles.nameOnLight]}>{name}</Text>
    </View>
  );
}

/** All icons, each in a size and a colour in which the client uses it. */
const Icons = () => (
  <View style={styles.sheet}>
    <View style={[styles.cell, styles.title]}>
      <Text heading>Icons</Text>
      <Text style={styles.name}>{names.length} by name</Text>
    </View>
    {names.map((name) => (
      <Specimen key={name} name={name} />
    ))}
  </View>
);

/** A page for developers that displays all icons, and examples of buttons, cards and pages. */
export function Gallery() {
  // Reads the context from outside the provider that this component renders. Its other fields are
  // passed on unchanged.
  const translation = useTranslate();
  // Applies to the whole scrolling view, and follows the language setting even though the texts
  // stay English.
  const direction = useIsRTL() ? 'rtl' : 'ltr';
  // Use the built-in English texts: this page is displayed without the start-up that loads the
  // service's texts.
  const translate = (key: string, values?: LabelValues) =>
    labelOf(labels.translations.en_US, key, values);
  // The provider must enclose the samples, because a component finds the nearest one above it.
  return (
    <TranslationContext value={{ ...translation, translate }}>
      <ScrollView {...{ dir: direction }} style={{ backgroundColor: getTheme().BACKGROUND_COLOR }}>
        <Icons />
        <Buttons />
        <Cards />
        <Collections />
        <DescribedPages />
        <Live />
      </ScrollView>
    </TranslationContext>
  );
}

const COLUMNS = 11;
const GAP = 10;
const MARGIN = 48;
/**
 * The title takes up a cell too, hence the added one. For example, 65 names make 66 cells and 6
 * rows, and one more name starts a seventh row.
 */
const rows = Math.ceil((names.length + 1) / COLUMNS);
/**
 * Takes off both margins and the gaps between the cells, then divides the rest. With a length of
 * 1920 and 11 cells, 1920 - 96 - 100 = 1724, which gives 156 after rounding down. Rounding up
 * could make a row too wide, so that its last cell wraps.
 */
const share = (length: number, count: number) =>
  Math.floor((length - 2 * MARGIN - (count - 1) * GAP) / count);

/**
 * Calls share while the module loads, so the constants above and the list of names must be
 * initialised before this point.
 */
const styles = StyleSheet.create({
  sheet: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignContent: 'center',
    justifyContent: 'center',
    gap: GAP,
    width: Styles.DEVICE_WIDTH,
    height: Styles.DEVICE_HEIGHT,
  },
  cell: {
    width: share(Styles.DEVICE_WIDTH, COLUMNS),
    height: share(Styles.DEVICE_HEIGHT, rows),
  },
  title: { justifyContent: 'flex-end', alignItems: 'flex-start' },
  specimen: { backgroundColor: 'rgba(255, 255, 255, 0.06)', borderRadius: Styles.BORDER_RADIUS },
  light: { backgroundColor: TEXT_COLOR },
  icon: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  name: { fontSize: Styles.FONT_SIZE_X_SMALLEST, textAlign: 'center', paddingBottom: 14 },
  nameOnLight: { color: BLACK_COLOR },
});
