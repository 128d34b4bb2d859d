import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Styles } from '../../../foundation/theme/metrics';
import { ContentSelectors } from '../../../lib/store/content/selectors';
import { useStore } from '../../../lib/store/useStore';
import { HeroSlider } from '../../../views/Hero/HeroSlider';

interface Props {
  sectionId: string;
  onFocusChange: (hasFocus: boolean) => void;
  /** Whether the dots are seen that tell the slides. */
  isSliderShown: boolean;
}

/** What a section puts forward, above its rows. */
export const Heroes = memo(function Heroes(props: Props) {
  const { sectionId, onFocusChange, isSliderShown } = props;
  const heroes = useStore((state) => ContentSelectors.getSection(state, sectionId).heroes);
  return (
    <View style={styles.area}>
      {heroes && <HeroSlider section={sectionId} {...{ heroes, onFocusChange, isSliderShown }} />}
    </View>
  );
});

// Less than a hero is high: the first row begins on its picture.
const styles = StyleSheet.create({ area: { height: 0.75 * Styles.DEVICE_HEIGHT } });
