import { StyleSheet, View } from 'react-native';
import { em, Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import type { ContentItem } from '../../lib/store/content/model';
import { isContentLive } from '../../lib/store/content/predicates';
import { useTranslate } from '../../localisation/context';
import { Text } from '../Text';
import { shouldShowBroadcasters } from './geoBlock';
import { WhereToWatch } from './WhereToWatch';

/**
 * Covers a card whose title isn't available in the viewer's region. For a live event, it lists
 * broadcasters that show the event there.
 */
export function GeoBlockNotice({ data }: { data: ContentItem }) {
  const { translate } = useTranslate();
  const broadcasters = isContentLive(data) ? data.localBroadcasters?.slice(0, 2) : undefined;
  return (
    <View style={styles.cover}>
      {shouldShowBroadcasters(data.accessLevel, broadcasters) ? (
        <WhereToWatch
          localBroadcasters={broadcasters}
          textStyle={styles.label}
          imageStyle={styles.logo}
        />
      ) : (
        <Text style={[styles.label, styles.notice]}>{translate('wtwNotAvailable')}</Text>
      )}
    </View>
  );
}

const { WHITE_COLOR, BLACK_TRANSLUCENT_DARK } = getTheme();
const styles = StyleSheet.create({
  cover: {
    position: 'absolute',
    inset: 0,
    zIndex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: BLACK_TRANSLUCENT_DARK,
  },
  label: { fontSize: Styles.FONT_SIZE_SMALL },
  notice: { color: WHITE_COLOR, textAlign: 'center', paddingHorizontal: Styles.PADDING_SMALL },
  // Make the logos small enough for two of them between the date and the title.
  logo: { height: em(1.75) },
});
