import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Styles } from '../../foundation/theme/metrics';
import type { RowTypeData } from '../../lib/store/content/model';
import { HeroDisplayMode } from '../../lib/store/content/vocabulary';
import { isWebBased } from '../../platform/detection';
import { HeroDetails } from '../Hero/HeroDetails';
import { resolveHeroStyles } from '../Hero/layout';

interface Props extends Pick<RowTypeData, 'title' | 'description' | 'textAlignment'> {
  isPoster?: boolean;
  /** Whether the header is displayed beside the cards instead of above them. */
  isInlineBucket?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
}

const both = { showTitle: HeroDisplayMode.ENABLED, showDescription: HeroDisplayMode.ENABLED };

/** The title and the description of a row, above or beside the cards. */
export function FeaturedHeader(props: Props) {
  const { title, description, textAlignment, isPoster, isInlineBucket, containerStyle } = props;
  const alignment = resolveHeroStyles({ alignmentHorizontal: textAlignment });
  return (
    <View style={[isInlineBucket ? styles.beside : styles.above, alignment, containerStyle]}>
      <HeroDetails
        level={2}
        title={title}
        description={description}
        heroComponentsDisplay={both}
        heroTextAlignment={resolveHeroStyles({ textAlignment })}
        isInline={isInlineBucket}
        isPosterSized={isPoster}
        titleStyles={isInlineBucket && styles.inlineTitle}
        descriptionStyles={isInlineBucket && styles.inlineDescription}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  above: { paddingHorizontal: Styles.GUTTER },
  beside: { justifyContent: 'center' },
  inlineTitle: { fontSize: Styles.FONT_SIZE_BIG },
  inlineDescription: { fontSize: isWebBased ? Styles.FONT_SIZE_SMALL : Styles.FONT_SIZE },
});
