import { StyleSheet, View } from 'react-native';
import { fixedColors } from '../foundation/theme/colors';
import { Styles } from '../foundation/theme/metrics';
import { getTheme } from '../foundation/theme/theme';
import { Text } from './Text';

interface Props {
  title?: string;
  focused: boolean;
  /** What it stands for is on the page. */
  isActiveTab: boolean;
}

/** The look of a tab that stands over what it shows, such as a season. */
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
  // Always there, so that the titles stand in one line.
  line: { borderBottomWidth: Styles.BORDER, borderColor: 'transparent' },
  title: { color: fixedColors.WHITE_COLOR },
  focusedTitle: { color: fixedColors.BLACK_COLOR },
});
