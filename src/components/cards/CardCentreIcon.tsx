import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import { getIconActionWrapperStyle } from '../../foundation/theme/cardLooks';
import { Styles } from '../../foundation/theme/metrics';
import type { GradientStops } from '../../foundation/theme/theme';
import { Gradient } from '../../platform/Gradient';
import { Icon } from '../icons/Icon';
import { IconName } from '../icons/iconNames';

interface Props {
  /** Icon to display. By default, it is a lock. */
  icon?: ReactElement;
  gradient: GradientStops;
}

/**
 * An icon in the middle of a card. It shows what a press on the card does, or that the card is locked.
 */
export const CardCentreIcon = ({ icon, gradient }: Props) => (
  <Gradient to="bottom" colors={gradient} style={styles.cover}>
    <View style={getIconActionWrapperStyle(false)}>
      {icon ?? <Icon name={IconName.LOCK} width={Styles.ICON_SIZE} height={Styles.ICON_SIZE} />}
    </View>
  </Gradient>
);

const styles = StyleSheet.create({
  cover: { position: 'absolute', inset: 0, alignItems: 'center', justifyContent: 'center' },
});
