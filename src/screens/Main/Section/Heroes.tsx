import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Styles } from '../../../foundation/theme/metrics';
import type { HeroItem } from '../../../lib/store/content/model';
import { HeroSlider } from '../../../views/Hero/HeroSlider';

interface Props {
  heroes: HeroItem[];
  sectionId: string;
  onFocusChange: (hasFocus: boolean) => void;
  /** Whether the dots are seen that tell the slides. */
  isSliderShown: boolean;
}

/** What a section puts forward, above its rows. */
export const Heroes = memo(function Heroes(props: Props) {
  const { sectionId, ...slider } = props;
  return (
    <View style={styles.area}>
      <HeroSlider section={sectionId} {...slider} />
    </View>
  );
});

// Less than a hero is high: the first row begins on its picture.
const styles = StyleSheet.create({ area: { height: 0.75 * Styles.DEVICE_HEIGHT } });
