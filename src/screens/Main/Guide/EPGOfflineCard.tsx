import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { Text } from '../../../components/Text';
import { FocusableElement } from '../../../focus/FocusableElement';
import { useTranslate } from '../../../localisation/context';
import { EPGPanel } from './EPGPanel';
import { EPG_CHANNEL_HEIGHT } from './layout';

interface Props {
  focusKey: string;
  /** Why nothing is there. */
  label: string;
  /** Of the whole row unless given. */
  width?: number;
}

/** Stands in a row that has no programmes, so that the focus can reach it all the same. */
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
