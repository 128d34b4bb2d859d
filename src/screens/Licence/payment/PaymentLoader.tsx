/*
 * Holds the remote's focus on a transparent button while the payment component is loading; all
 * four directions lead back to that button.
 */
import { StyleSheet, View } from 'react-native';
import { Button } from '../../../components/Button';
import { BackgroundColor } from '../../../components/buttonColors';
import { Loader } from '../../../components/Loader';
import { Styles } from '../../../foundation/theme/metrics';
import { useTranslate } from '../../../localisation/context';
import { BUTTON_LABELS } from '../../../localisation/labelKeys';

/** A loader in place of the plans. It has the focus, so that the viewer can't reach other controls. */
export function PaymentLoader({ text }: { text?: string }) {
  // Needed only for the button's label: it shows no text of its own, so it's announced as `text`
  // or else as "loading".
  const { translate } = useTranslate();
  return (
    <View style={styles.place}>
      <Button
        accessibilityLabel={text || translate(BUTTON_LABELS.LOADING)}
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
}

/**
 * The height of the `short` look, also where the plans are displayed in the `tall` one.
 */
const styles = StyleSheet.create({ place: { height: Styles.LICENCES_ITEM_HEIGHT_SHORT } });
