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
const badges: IconName[] = [IconName.LIVE, IconName.TEXT];
const cards = Object.keys(cardBrandIcons) as (keyof typeof cardBrandIcons)[];
const drawings = Object.values(IconName).filter(
  (name) => !badges.includes(name) && !(name in cardBrandIcons),
);
const names = [
  ...new Set(drawings.sort((one, other) => one.localeCompare(other))),
  ...cards,
  ...badges,
];

/** Where the client never shows an icon as it is drawn when nothing is asked of it. */
const uses: Partial<Record<IconName, Partial<ComponentProps<typeof Icon>>>> = {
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

/** Dark whatever colour is asked for. */
const dark = new Set<IconName>([
  IconName.CATALOG,
  IconName.FORWARD_TEN,
  IconName.REPLAY_TEN,
  IconName.CREDIT_CARD,
  IconName.VISA,
]);

function Specimen({ name }: { name: IconName }) {
  const isDark = dark.has(name);
  return (
    <View style={[styles.cell, styles.specimen, isDark && styles.lit]}>
      <View style={styles.drawing}>
        <Icon name={name} {...uses[name]} />
      </View>
      <Text style={[styles.name, isDark && styles.nameOnLight]}>{name}</Text>
    </View>
  );
}

/** Every icon at the size of its use. */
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

/** What the screens are drawn with, for those who develop the client. */
export function Gallery() {
  const translation = useTranslate();
  const direction = useIsRTL() ? 'rtl' : 'ltr';
  // The texts that start-up loads are not there: it does not run for this page.
  const translate = (key: string, values?: LabelValues) =>
    labelOf(labels.translations.en_US, key, values);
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
const rows = Math.ceil((names.length + 1) / COLUMNS);
const share = (length: number, count: number) =>
  Math.floor((length - 2 * MARGIN - (count - 1) * GAP) / count);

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
  lit: { backgroundColor: TEXT_COLOR },
  drawing: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  name: { fontSize: Styles.FONT_SIZE_X_SMALLEST, textAlign: 'center', paddingBottom: 14 },
  nameOnLight: { color: BLACK_COLOR },
});
