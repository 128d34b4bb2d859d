import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Icon } from '../../../components/icons/Icon';
import { IconName } from '../../../components/icons/iconNames';
import { Text } from '../../../components/Text';
import { em, Styles } from '../../../foundation/theme/metrics';
import { FocusableText } from '../FocusableText';

/** The message in place of an empty watchlist, or of the list of watchlists if the viewer has none. */
export const NoContentPage = ({ message }: { message: ReactNode }) => (
  <View style={styles.page}>
    <Icon name={IconName.WATCHLIST_ADD} />
    <FocusableText>
      <Text style={styles.message}>{message}</Text>
    </FocusableText>
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  message: { maxWidth: em(30), marginTop: Styles.GUTTER, textAlign: 'center' },
});
