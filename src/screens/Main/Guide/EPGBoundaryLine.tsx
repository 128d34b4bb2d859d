import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { FocusIndicator } from '../../../components/cards/FocusIndicator';
import { Icon } from '../../../components/icons/Icon';
import type { IconName } from '../../../components/icons/iconNames';
import { FocusableElement } from '../../../focus/FocusableElement';
import { useTranslate } from '../../../localisation/context';
import { EPG_BOUNDARY_ARROW_WIDTH, EPG_CHANNEL_HEIGHT } from './layout';

interface Props {
  icon: IconName;
  /** Label key of the text for screen readers. */
  label: string;
  focusKey: string;
  onEnterPress: () => void;
  /** Whether to show the arrow while the button doesn't have the focus. */
  showBoundary: boolean;
}

/** The button at one end of a row that leads to earlier or later hours. */
export const EPGBoundaryLine = memo(function EPGBoundaryLine(props: Props) {
  const { icon, label, focusKey, onEnterPress, showBoundary } = props;
  const { translate } = useTranslate();
  return (
    <FocusableElement
      focusKey={focusKey}
      accessibilityLabel={translate(label)}
      onEnterPress={onEnterPress}
      disableZoom
      enableParallax={false}
      style={styles.cell}
      containerStyle={styles.cell}
    >
      {(focused) => (
        <FocusIndicator focused={focused} disableZoom>
          <Icon
            name={icon}
            width={EPG_BOUNDARY_ARROW_WIDTH}
            height={EPG_BOUNDARY_ARROW_WIDTH}
            style={!focused && !showBoundary && styles.hidden}
          />
        </FocusIndicator>
      )}
    </FocusableElement>
  );
});

const styles = StyleSheet.create({
  cell: {
    justifyContent: 'center',
    width: EPG_BOUNDARY_ARROW_WIDTH,
    height: EPG_CHANNEL_HEIGHT,
  },
  hidden: { opacity: 0 },
});
