import { StyleSheet, View } from 'react-native';
import { Text } from '../../components/Text';
import { fixedColors } from '../../foundation/theme/colors';
import { Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';

interface Props {
  title?: string;
  focused: boolean;
  /** Its season is the one on the page. */
  isActiveTab: boolean;
}

/** The look of a season's tab. */
export const ComposedTab = ({ title, focused, isActiveTab }: Props) => (
  <View style={[styles.tab, focused && styles.focused]}>
    <View style={[styles.line, isActiveTab && { borderColor: getTheme().PRIMARY_COLOR }]}>
      <Text
        style={[styles.title, focused ? styles.focusedTitle : !isActiveTab && Styles.TEXT_SHADOW]}
      >
        {title}
      </Text>
    </View>
  </View>
);

const styles = StyleSheet.create({
  tab: { padding: Styles.PADDING_SMALL, borderRadius: Styles.BORDER_RADIUS },
  focused: { backgroundColor: fixedColors.WHITE_COLOR },
  // Always there, so that the titles stand in one line.
  line: { borderBottomWidth: Styles.BORDER, borderColor: 'transparent' },
  title: { color: fixedColors.WHITE_COLOR },
  focusedTitle: { color: fixedColors.BLACK_COLOR },
});
