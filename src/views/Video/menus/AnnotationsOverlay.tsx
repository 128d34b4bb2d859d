import { StyleSheet, View } from 'react-native';
import { Styles } from '../../../foundation/theme/metrics';
import { BUTTON_LABELS } from '../../../localisation/labelKeys';
import type { Chapter } from '../annotations';
import { AnnotationsList } from './AnnotationsList';
import { PanelTitle } from './PanelTitle';

interface Props {
  chapters?: Chapter[];
  /** In seconds; there once the video can be moved. */
  seekTo?: ((seconds: number) => void) | null;
  getPosition?: () => number | undefined;
}

/** The chapters of a video, with a jump to each. */
export function AnnotationsOverlay({ chapters = [], seekTo, getPosition }: Props) {
  return (
    <View style={styles.panel}>
      <View style={styles.title}>
        <PanelTitle label={BUTTON_LABELS.ANNOTATIONS} />
      </View>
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
  },
});
