/*
 * Places a card with the current programme at the bottom of a full-screen page and connects its
 * two buttons to the player. Starting from the beginning calls `loadAndSeekVideo`, and starting
 * live calls `loadVideo`.
 */
import { StyleSheet, View } from 'react-native';
import { Styles } from '../../../foundation/theme/metrics';
import { FadeInView } from '../../../platform/FadeInView';
import { getEPGProgramme } from '../liveRules';
import { LiveEPGProgramme } from './LiveEPGProgramme';
import { Shade } from './Shade';
import type { PageProps } from './VideoOverlay';

/** Asks the viewer whether to watch a programme live or from its beginning. */
export function LiveStartPrompt({ data, loadVideo, loadAndSeekVideo }: PageProps) {
  const programme = getEPGProgramme(data);
  // Channels may lack this information, hence the empty object. With `||` below, an empty
  // secondary logo URL also falls back to the channel's logo.
  const { secondaryChannelLogoUrl, channelLogoUrl } = data.programmingInfo ?? {};
  // Without a current programme there is nothing to choose, so the page stays empty.
  if (!programme) return null;
  return (
    <FadeInView style={styles.page}>
      <View style={styles.card}>
        <Shade />
        <LiveEPGProgramme
          programme={programme}
          name={data.title}
          logoUrl={secondaryChannelLogoUrl || channelLogoUrl}
          onStartFromStart={loadAndSeekVideo}
          onStartFromLive={loadVideo}
        />
      </View>
    </FadeInView>
  );
}

const { DEVICE_WIDTH, DEVICE_HEIGHT } = Styles;
const styles = StyleSheet.create({
  page: { width: DEVICE_WIDTH, height: DEVICE_HEIGHT, justifyContent: 'flex-end' },
  card: {
    alignSelf: 'flex-start',
    marginStart: Styles.GUTTER_LARGER,
    marginBottom: Styles.GUTTER_LARGE,
  },
});
