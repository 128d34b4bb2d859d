import { StyleSheet, View } from 'react-native';
import { Styles } from '../../../foundation/theme/metrics';
import { BUTTON_LABELS } from '../../../localisation/labelKeys';
import type { Chapter } from '../annotations';
import { AnnotationsList } from './AnnotationsList';
import { PanelTitle } from './PanelTitle';

interface Props {
  chapters?: Chapter[];
  /** Seeks to a position in seconds. Missing until the video has been loaded. */
  seekTo?: ((seconds: number) => void) | null;
  getPosition?: () => number | undefined;
}

/** The panel with the chapters of a video. A press on a chapter seeks to its start. */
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
