import { useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '../../../components/Button';
import { BackgroundColor } from '../../../components/buttonColors';
import { Text } from '../../../components/Text';
import { useRetry } from '../../../components/useRetry';
import { FocusKeys } from '../../../focus/focusKeys';
import { currentFocusKeyRef } from '../../../focus/focusMemory';
import { setFocus } from '../../../focus/registry';
import { Styles } from '../../../foundation/theme/metrics';
import { useStore } from '../../../lib/store/useStore';
import { IAPManager } from '../../../libraries/IAPManager/IAPManager';
import { useTranslate } from '../../../localisation/context';
import { BUTTON_LABELS, PURCHASE_LABELS } from '../../../localisation/labelKeys';
import type { RowLayout } from './layout';

interface Props {
  layout: RowLayout;
  /**
   * Focus key of the plan that gets the focus if the button "Try again" disappears while it has the
   * focus.
   */
  returnFocusKey: string;
}

/**
 * A message below the plans while the billing store can't be reached, with a button that tries again.
 */
export function StoreUnavailable({ layout, returnFocusKey }: Props) {
  const { translate } = useTranslate();
  const isBusy = useStore(
    ({ purchase }) => purchase.isFetching || purchase.isFetchingStoreProducts,
  );
  const [isPressed, setPressed] = useState(false);
  useRetry({ isMissing: true, isFetching: isBusy }, () => {
    setPressed(false);
    IAPManager.fetchLicences();
  });
  // When the button disappears, move the focus to the plan with `returnFocusKey`. Otherwise the nearest
  // plan would get the focus, which may be the most expensive one.
  useLayoutEffect(
    () => () => {
      if (currentFocusKeyRef.current === FocusKeys.STORE_AWAY) setFocus(returnFocusKey);
    },
    [returnFocusKey],
  );
  return (
    <View style={[styles.line, layout.row]}>
      <Text style={styles.text}>{translate(PURCHASE_LABELS.STORE_AWAY)}</Text>
      <Button
        focusKey={FocusKeys.STORE_AWAY}
        label={BUTTON_LABELS.TRY_AGAIN}
        backgroundColor={BackgroundColor.TRANSLUCENT}
        loading={isBusy && isPressed}
        onPress={() => {
          setPressed(true);
          if (!isBusy) IAPManager.fetchLicences();
        }}
        style={styles.button}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Styles.GUTTER,
    marginBottom: Styles.GUTTER_SMALL,
  },
  text: { fontSize: Styles.FONT_SIZE },
  button: { marginBottom: 0 },
});
