import { StyleSheet, View } from 'react-native';
import { Icon } from '../../components/icons/Icon';
import { IconName } from '../../components/icons/iconNames';
import { getIconActionWrapperStyle } from '../../foundation/theme/cardLooks';
import { Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import { Gradient } from '../../platform/Gradient';

/** A padlock on a dark layer. It covers the view that contains this component. */
export const ContentLock = ({ isNowAndNext }: { isNowAndNext?: boolean }) => (
  <View style={styles.cover}>
    <Gradient
      to="bottom"
      colors={getTheme().BLACK_GRADIENT}
      style={[styles.shade, isNowAndNext && styles.lower]}
    />
    <View style={getIconActionWrapperStyle(false)}>
      <Icon name={IconName.LOCK} width={Styles.ICON_SIZE} height={Styles.ICON_SIZE} />
    </View>
  </View>
);

const styles = StyleSheet.create({
  cover: { position: 'absolute', inset: 0, alignItems: 'center', justifyContent: 'center' },
  shade: { position: 'absolute', inset: 0 },
  lower: { top: 10 },
});
