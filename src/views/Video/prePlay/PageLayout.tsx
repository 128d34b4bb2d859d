import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Icon } from '../../../components/icons/Icon';
import { IconName } from '../../../components/icons/iconNames';
import { fixedColors } from '../../../foundation/theme/colors';
import { Styles, vw } from '../../../foundation/theme/metrics';
import { HeroDisplayMode } from '../../../lib/store/content/vocabulary';
import type { SessionVideo } from '../../../lib/store/video/model';
import { FadeInView } from '../../../platform/FadeInView';
import { HeroDetails } from '../../Hero/HeroDetails';
import { Shade } from './Shade';

interface Props {
  data: SessionVideo;
  /** Content below the description. */
  children?: ReactNode;
  /** Content beside the texts, such as a fight card. */
  aside?: ReactNode;
}

/**
 * Font size of titles, in pixels. It only depends on the screen's width, so that long titles also fit
 * on small screens.
 */
export const TITLE_SIZE = 3.6 * vw;

const texts = { showTitle: HeroDisplayMode.ENABLED, showDescription: HeroDisplayMode.ENABLED };

/**
 * The layout of a video's page: the texts are on one side, and the background image stays visible on
 * the other.
 */
export function PageLayout({ data, children, aside }: Props) {
  const { title, description, maxHeight = 0, subEvents } = data;
  const isFightNight = Boolean(subEvents?.length);
  return (
    <FadeInView style={styles.page}>
      <View style={styles.column}>
        <Shade />
        <HeroDetails
          {...{ title, description }}
          heroComponentsDisplay={texts}
          titleStyles={isFightNight ? styles.fightNightTitle : styles.title}
          // Allow three lines for the title of a fight night, because it names both fighters.
          titleLines={isFightNight ? 3 : undefined}
          descriptionStyles={styles.description}
        />
        {maxHeight >= 2160 && (
          <Icon
            name={IconName.FOUR_K}
            width={Styles.ICON_SIZE_XLARGE}
            height={Styles.ICON_SIZE_XLARGE}
          />
        )}
        <View style={styles.below}>{children}</View>
      </View>
      {aside}
    </FadeInView>
  );
}

const { DEVICE_WIDTH, DEVICE_HEIGHT } = Styles;
const styles = StyleSheet.create({
  page: { width: DEVICE_WIDTH, height: DEVICE_HEIGHT, flexDirection: 'row' },
  column: {
    width: 0.475 * DEVICE_WIDTH,
    flexShrink: 1,
    alignSelf: 'flex-end',
    marginEnd: Styles.GUTTER,
    marginStart: Styles.GUTTER_LARGER,
    marginBottom: Styles.GUTTER_LARGE,
    alignItems: 'flex-start',
  },
  title: { fontSize: TITLE_SIZE },
  // Use a smaller font than for other titles, because the fight card takes a part of the width.
  fightNightTitle: { fontSize: 3 * vw },
  description: { color: fixedColors.TITLE_COLOR, fontSize: Styles.FONT_SIZE },
  below: { marginTop: Styles.GUTTER, alignItems: 'flex-start', gap: Styles.GUTTER },
});
