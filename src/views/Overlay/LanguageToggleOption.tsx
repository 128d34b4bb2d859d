/*
 * Renders one language as a button with the flag of its region and the language code in capitals.
 * A press hands the joined locale to `onLanguageSelect`, so the parent does the actual change. The
 * parent also uses the exported width to work out how many options fit into a row.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '../../components/Button';
import { BackgroundColor } from '../../components/buttonColors';
import { CountryFlag } from '../../components/CountryFlag';
import { em, Styles } from '../../foundation/theme/metrics';

interface Props {
  language: string;
  region?: string;
  focusKey: string;
  forceFocus: boolean;
  onLanguageSelect(locale: string): void;
}

const FLAG_HEIGHT = em(5);
/**
 * A flag is 4/3 as wide as it is high. The two gutters are the horizontal padding of
 * `styles.option`, so both have to change together.
 */
export const OPTION_WIDTH = (4 / 3) * FLAG_HEIGHT + 2 * Styles.GUTTER;

export const LanguageToggleOption = memo(function LanguageToggleOption(props: Props) {
  const { language, region, focusKey, forceFocus, onLanguageSelect } = props;
  // The parent compares this string with its current language, so the format matters: `de` and
  // `AT` give `de_AT`.
  const locale = `${language}_${region}`;
  return (
    <Button
      focusKey={focusKey}
      text={language.toUpperCase()}
      backgroundColor={BackgroundColor.TRANSPARENT}
      forceFocus={forceFocus}
      isFocusRestorable={false}
      onPress={() => onLanguageSelect(locale)}
      style={styles.option}
      textStyle={styles.code}
      testID={locale}
    >
      <View style={styles.place}>
        {region && <CountryFlag region={region} size={FLAG_HEIGHT} style={styles.flag} />}
      </View>
    </Button>
  );
});

/**
 * `place` keeps the height of a flag even if an option has no region.
 */
const styles = StyleSheet.create({
  option: {
    flexDirection: 'column',
    width: OPTION_WIDTH,
    height: 'auto',
    marginBottom: 0,
    paddingVertical: Styles.GUTTER,
    paddingHorizontal: Styles.GUTTER,
    borderRadius: Styles.BORDER_RADIUS_BIGGER,
  },
  place: { minHeight: FLAG_HEIGHT, justifyContent: 'center' },
  // Add a grey border. Otherwise a black or white stripe of a flag wouldn't be visible on a background
  // of the same colour.
  flag: {
    borderWidth: 2,
    borderStyle: 'solid',
    borderColor: 'rgba(128, 128, 128, 0.6)',
    borderRadius: Styles.BORDER_RADIUS,
  },
  code: { marginTop: Styles.GUTTER_SMALL, fontSize: Styles.FONT_SIZE_BIG },
});
