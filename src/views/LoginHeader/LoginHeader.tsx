import type { Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { HeaderLogo } from '../../components/Logo';
import { Styles } from '../../foundation/theme/metrics';
import { LanguageToggle } from './LanguageToggle';

interface Props {
  /**
   * Suffix that makes the focus key of the language button unique, because several screens have this
   * button.
   */
  focusKeySuffix: string;
  languageRef?: Ref<View>;
  showLanguageToggle?: boolean;
  showLogo?: boolean;
}

/**
 * The header of pages for viewers who aren't signed in, with the realm's logo and the language button.
 */
export function LoginHeader(props: Props) {
  const { focusKeySuffix, languageRef, showLanguageToggle = true, showLogo = true } = props;
  return (
    <View style={styles.header}>
      <View style={styles.column} />
      <View style={[styles.column, styles.middle]}>{showLogo && <HeaderLogo />}</View>
      <View style={[styles.column, styles.end]}>
        {showLanguageToggle && (
          <LanguageToggle focusKeySuffix={focusKeySuffix} focusRef={languageRef} />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  header: {
    position: 'absolute',
    zIndex: 1,
    top: Styles.GUTTER_BIG,
    width: '100%',
    flexDirection: 'row',
    paddingHorizontal: Styles.GUTTER_LARGE,
  },
  column: { flex: 1 },
  middle: { alignItems: 'center' },
  end: { alignItems: 'flex-end' },
});
