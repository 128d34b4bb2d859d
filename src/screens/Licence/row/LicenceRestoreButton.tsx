import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { Button } from '../../../components/Button';
import { BackgroundColor } from '../../../components/buttonColors';
import { FocusContainer } from '../../../focus/FocusContainer';
import { FocusKeys } from '../../../focus/focusKeys';
import { useTimeout } from '../../../focus/useTimeout';
import { useStore } from '../../../lib/store/useStore';
import { IAPManager } from '../../../libraries/IAPManager/IAPManager';
import { useIsRTL } from '../../../localisation/context';
import { BUTTON_LABELS } from '../../../localisation/labelKeys';
import { navigate } from '../../../navigation/navigator';
import { ROUTE_NAMES, STACK_NAMES } from '../../../navigation/routes';

/** Minimum time between two attempts to restore purchases. Presses in between have no effect. */
const MIN_INTERVAL_MS = 10_000;

function useRestore() {
  const isRestoring = useStore(({ purchase }) => purchase.isRestoring);
  const [isPausing, setIsPausing] = useState(false);
  const { setTimer, cancelTimer } = useTimeout();
  useEffect(() => cancelTimer, [cancelTimer]);
  const isBusy = isRestoring || isPausing;
  return {
    isBusy,
    restore() {
      if (isBusy) return;
      setIsPausing(true);
      setTimer(MIN_INTERVAL_MS, () => setIsPausing(false));
      IAPManager.restore();
    },
  };
}

const openSubscriptions = () =>
  navigate(STACK_NAMES.Account, { screen: ROUTE_NAMES.Subscriptions });

interface Props {
  /**
   * Whether the button restores purchases. If false, it opens the Subscriptions screen, where the
   * viewer can restore them.
   */
  canRestore: boolean;
}

/** The button for viewers who have already paid for a plan, for example on another device. */
export function LicenceRestoreButton({ canRestore }: Props) {
  const { isBusy, restore } = useRestore();
  const towardsMenu = useIsRTL() ? 'right' : 'left';
  const { RESTORE_PURCHASE, ALREADY_PURCHASED_SUBSCRIPTION } = BUTTON_LABELS;
  return (
    <FocusContainer
      isFocusBoundary
      boundaryExcludedDirections={canRestore ? ['up', towardsMenu] : ['up']}
    >
      <Button
        focusKey={FocusKeys.RESTORE_PURCHASE}
        label={canRestore ? RESTORE_PURCHASE : ALREADY_PURCHASED_SUBSCRIPTION}
        backgroundColor={BackgroundColor.TRANSLUCENT}
        loading={canRestore && isBusy}
        onPress={canRestore ? restore : openSubscriptions}
        style={styles.button}
      />
    </FocusContainer>
  );
}

const styles = StyleSheet.create({ button: { marginBottom: 0 } });
