import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Styles } from '../../../foundation/theme/metrics';
import type { RowTypeData } from '../../../lib/store/content/model';
import { HeroDisplayMode } from '../../../lib/store/content/vocabulary';
import { isWebBased } from '../../../platform/detection';
import { HeroDetails } from '../../../views/Hero/HeroDetails';
import { resolveHeroStyles } from '../../../views/Hero/layout';

interface Props extends Pick<RowTypeData, 'title' | 'description' | 'textAlignment'> {
  isPoster?: boolean;
  /** Stands beside the cards of its row, not above them. */
  isInlineBucket?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
}

const both = { showTitle: HeroDisplayMode.ENABLED, showDescription: HeroDisplayMode.ENABLED };

/** What a row is about, where it says more than its title. */
export const FeaturedHeader = (props: Props) => (
  <View style={[props.isInlineBucket ? styles.column : styles.row, props.containerStyle]}>
    <HeroDetails
      title={props.title}
      description={props.description}
      heroComponentsDisplay={both}
      heroTextAlignment={resolveHeroStyles({ textAlignment: props.textAlignment })}
      isInline={props.isInlineBucket}
      isPosterSized={props.isPoster}
      titleStyles={props.isInlineBucket && styles.inlineTitle}
      descriptionStyles={props.isInlineBucket && styles.inlineDescription}
    />
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  column: { justifyContent: 'center' },
  inlineTitle: { fontSize: Styles.FONT_SIZE_BIG },
  inlineDescription: { fontSize: isWebBased ? Styles.FONT_SIZE_SMALL : Styles.FONT_SIZE },
});
