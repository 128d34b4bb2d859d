import { StyleSheet, View } from 'react-native';
import { Text } from '../../../components/Text';
import { Styles } from '../../../foundation/theme/metrics';
import { useTranslate } from '../../../localisation/context';
import { BUTTON_LABELS } from '../../../localisation/labelKeys';
import type { Chapter } from '../annotations';
import { AnnotationsList } from './AnnotationsList';

interface Props {
  chapters?: Chapter[];
  /** In seconds; there once the video can be moved. */
  seekTo?: ((seconds: number) => void) | null;
  getPosition?: () => number | undefined;
}

/** The chapters of a video, with a jump to each. */
export function AnnotationsOverlay({ chapters = [], seekTo, getPosition }: Props) {
  const { translate } = useTranslate();
  return (
    <View style={styles.panel}>
      <Text heading numberOfLines={1} style={styles.title}>
        {translate(BUTTON_LABELS.ANNOTATIONS)}
      </Text>
      <AnnotationsList
        chapters={chapters}
        position={getPosition?.()}
        handleSeek={(seconds) => seekTo?.(seconds)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { height: Styles.DEVICE_HEIGHT, alignItems: 'center' },
  title: {
    width: Styles.CARD_WIDTH,
    paddingTop: Styles.GUTTER_BIG,
    fontSize: Styles.FONT_SIZE_BIGGER,
  },
});
