import { StyleSheet, View } from 'react-native';
import { Button } from '../../../components/Button';
import { BackgroundColor } from '../../../components/buttonColors';
import { FocusKeys } from '../../../focus/focusKeys';
import { Styles } from '../../../foundation/theme/metrics';
import { BUTTON_LABELS } from '../../../localisation/labelKeys';
import { EPG_MARGIN_LEFT, EPG_WIDTH } from './layout';

interface Props {
  onPress: () => void;
  onFocus?: () => void;
  focusKey?: string;
  /** Whether the button takes the focus when it appears. */
  forceFocus?: boolean;
}

/** The button that loads more channels. It is displayed below the last channel. */
export const EPGLoadMore = ({
  onPress,
  onFocus,
  focusKey = FocusKeys.EPG_LOAD_MORE,
  forceFocus,
}: Props) => (
  <View style={styles.place}>
    <Button
      focusKey={focusKey}
      forceFocus={forceFocus}
      testID="loadMore"
      label={BUTTON_LABELS.LOAD_MORE}
      backgroundColor={BackgroundColor.SECONDARY}
      disableZoom
      onPress={onPress}
      onFocusChange={(focused) => focused && onFocus?.()}
    />
  </View>
);

const styles = StyleSheet.create({
  place: { width: EPG_WIDTH, marginStart: EPG_MARGIN_LEFT, marginTop: Styles.GUTTER_BIG },
});
