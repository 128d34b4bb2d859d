/*
 * Shows a day menu above one of three states for the selected day: a loader while the request
 * runs, the list of programmes, or a text that says there is no content. The component holds no
 * state itself: the menu hands its selection to the hook, which requests the day and returns what
 * to display.
 */
import { StyleSheet, View } from 'react-native';
import { DelayedLoader } from '../../../components/DelayedLoader';
import { Text } from '../../../components/Text';
import { Styles } from '../../../foundation/theme/metrics';
import { useTranslate } from '../../../localisation/context';
import { ERROR_TITLE_LABELS } from '../../../localisation/labelKeys';
import { EPGContentList } from './EPGContentList';
import { EPGMenu } from './EPGMenu';
import { type GuideSource, useEPGSidebarData } from './useEPGSidebarData';

/** The guide of the current channel or event for today, tomorrow and later. */
export function EPGSidebar(source: GuideSource) {
  const { translate } = useTranslate();
  // A failed request arrives here as an empty list, so it leads to the same text as a day without
  // programmes. Selecting the current day again then repeats the request.
  const { isFetching, programmes, selectedMenuItem, setSelectedMenuItem } =
    useEPGSidebarData(source);
  return (
    <View style={styles.sidebar}>
      <EPGMenu selectedMenuItem={selectedMenuItem} onSelectMenuItem={setSelectedMenuItem} />
      <View style={styles.content}>
        {isFetching ? (
          <DelayedLoader />
        ) : programmes.length > 0 ? (
          <EPGContentList epgItems={programmes} />
        ) : (
          <Text style={styles.nothing}>{translate(ERROR_TITLE_LABELS.NO_CONTENT_AVAILABLE)}</Text>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  sidebar: {
    height: Styles.DEVICE_HEIGHT,
    paddingTop: Styles.GUTTER_BIG,
    paddingHorizontal: Styles.GUTTER_BIG,
  },
  content: { flex: 1, marginTop: Styles.GUTTER_SMALL },
  nothing: { marginTop: Styles.GUTTER_BIG, textAlign: 'center' },
});
