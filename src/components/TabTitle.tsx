import { StyleSheet, View } from 'react-native';
import { fixedColors } from '../foundation/theme/colors';
import { Styles } from '../foundation/theme/metrics';
import { getTheme } from '../foundation/theme/theme';
import { Text } from './Text';

interface Props {
  title?: string;
  focused: boolean;
  /** Whether the content of this tab is displayed. */
  isActiveTab: boolean;
}

/** The text on a tab, such as the name of a season. It is underlined while the tab is active. */
export const TabTitle = ({ title, focused, isActiveTab }: Props) => (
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
  // Give every title a line below, which is transparent for inactive tabs, so that all titles are at
  // the same height.
  line: { borderBottomWidth: Styles.BORDER, borderColor: 'transparent' },
  title: { color: fixedColors.WHITE_COLOR },
  focusedTitle: { color: fixedColors.BLACK_COLOR },
});
