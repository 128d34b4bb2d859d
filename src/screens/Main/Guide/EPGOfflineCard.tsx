import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { Text } from '../../../components/Text';
import { FocusableElement } from '../../../focus/FocusableElement';
import { useTranslate } from '../../../localisation/context';
import { EPGPanel } from './EPGPanel';
import { EPG_CHANNEL_HEIGHT } from './layout';

interface Props {
  focusKey: string;
  /** Label key of the text that explains why there are no programmes. */
  label: string;
  /** Width in pixels. By default, the card fills the row. */
  width?: number;
}

/**
 * The card of a row without programmes. It can have the focus, so that the viewer can reach the row.
 */
export const EPGOfflineCard = memo(function EPGOfflineCard({ focusKey, label, width }: Props) {
  const { translate } = useTranslate();
  const text = translate(label);
  const size = { width: width ?? ('100%' as const), height: EPG_CHANNEL_HEIGHT };
  return (
    <FocusableElement
      focusKey={focusKey}
      accessibilityLabel={text}
      disableZoom
      enableParallax={false}
      style={size}
      containerStyle={size}
    >
      {(focused) => (
        <EPGPanel focused={focused} style={styles.panel}>
          <Text testID="no-programmes-message">{text}</Text>
        </EPGPanel>
      )}
    </FocusableElement>
  );
});

const styles = StyleSheet.create({
  panel: { alignItems: 'center', justifyContent: 'center' },
});
