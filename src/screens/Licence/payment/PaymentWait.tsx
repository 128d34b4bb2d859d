import { StyleSheet, View } from 'react-native';
import type { showNotice } from '../../../alerts/showNotice';
import { Button } from '../../../components/Button';
import { BackgroundColor } from '../../../components/buttonColors';
import { Loader } from '../../../components/Loader';
import { Styles } from '../../../foundation/theme/metrics';
import type { LicenceEntry } from '../../../lib/store/licence/model';

/** Where the plans stand that a payment takes the place of. */
export interface PaymentPlace {
  margin: number;
  justifyContent: 'center' | 'flex-start';
}

export type Notice = Parameters<typeof showNotice>;

/** What a way to pay is given. */
export interface PaymentProps {
  /** What is being bought. */
  entry: LicenceEntry;
  place: PaymentPlace;
  /** Called when the plans shall be seen again, with what there is to say about it, if anything. */
  onEnd(...notice: Partial<Notice>): void;
}

/** Keeps the focus in the place of the plans until there is something to choose again. */
export const PaymentWait = ({ text }: { text?: string }) => (
  <View style={styles.place}>
    <Button
      iconOnly
      backgroundColor={BackgroundColor.TRANSPARENT_NO_FOCUS_COLOR}
      forceFocus
      isFocusRestorable={false}
      nextFocusUp="self"
      nextFocusDown="self"
      nextFocusLeft="self"
      nextFocusRight="self"
    />
    <Loader loaderText={text} />
  </View>
);

const styles = StyleSheet.create({ place: { height: Styles.LICENCES_ITEM_HEIGHT_SHORT } });
