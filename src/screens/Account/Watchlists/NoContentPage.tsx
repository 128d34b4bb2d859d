import { type ReactNode, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { Icon } from '../../../components/icons/Icon';
import { IconName } from '../../../components/icons/iconNames';
import { Text } from '../../../components/Text';
import { FocusKeys, screenKeyOf, tabKeyOf } from '../../../focus/focusKeys';
import { currentFocusKeyRef } from '../../../focus/focusMemory';
import { setFocus } from '../../../focus/registry';
import { em, Styles } from '../../../foundation/theme/metrics';
import { getActiveSceneName } from '../../../navigation/navigator';
import { STACK_NAMES } from '../../../navigation/routes';

const MENU_KEY = tabKeyOf(STACK_NAMES.Watchlists);

/** In place of a list that has nothing in it. */
export function NoContentPage({ message }: { message: ReactNode }) {
  // Only the menu is left to a viewer who has just taken out the last title, until the page goes.
  useEffect(() => {
    if (currentFocusKeyRef.current.startsWith(FocusKeys.SIDE_NAV_BAR)) return;
    setFocus(MENU_KEY);
    return () => {
      if (currentFocusKeyRef.current !== MENU_KEY) return;
      setFocus(screenKeyOf(getActiveSceneName() ?? ''));
    };
  }, []);
  return (
    <View style={styles.page}>
      <Icon name={IconName.WATCHLIST_ADD} />
      <Text style={styles.message}>{message}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  message: { maxWidth: em(30), marginTop: Styles.GUTTER, textAlign: 'center' },
});
