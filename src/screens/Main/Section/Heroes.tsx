import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Styles } from '../../../foundation/theme/metrics';
import type { HeroItem } from '../../../lib/store/content/model';
import { HeroSlider } from '../../../views/Hero/HeroSlider';

interface Props {
  heroes: HeroItem[];
  sectionId: string;
  onFocusChange: (hasFocus: boolean) => void;
  /** Whether to display the dots that indicate the current slide. */
  isSliderShown: boolean;
}

/** The heroes of a section, displayed as slides above its rows. */
export const Heroes = memo(function Heroes(props: Props) {
  const { sectionId, ...slider } = props;
  return (
    <View style={styles.area}>
      <HeroSlider section={sectionId} {...slider} />
    </View>
  );
});

// Reserve less than the height of a hero, so that the first row overlaps its image.
const styles = StyleSheet.create({ area: { height: 0.75 * Styles.DEVICE_HEIGHT } });
