import { StyleSheet, View } from 'react-native';
import { Text } from '../../../components/Text';
import { Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { useTranslate } from '../../../localisation/context';
import type { FightCorner, Fighters } from './bouts';
import { cornerLooks, FontSizes, TAPE_LINE, tapeTexts } from './layout';
import { getSideText, lastFight } from './tape';

/** How both fighters did the last time. */
export function LastFight(fighters: Fighters) {
  const { translate } = useTranslate();
  const textsOf = (corner: FightCorner) => {
    const fighter = fighters[corner];
    return (
      <View style={styles.corner}>
        {lastFight.map((key) => (
          <Text
            key={key}
            style={[tapeTexts.fighter, cornerLooks[corner].text, key === 'date' && styles.date]}
          >
            {getSideText(fighter, key, translate)}
          </Text>
        ))}
      </View>
    );
  };
  return (
    <View>
      <Text style={tapeTexts.label}>{translate('lastFight')}</Text>
      <View style={styles.corners}>
        {textsOf('red')}
        {textsOf('blue')}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  // How a fight went may take two lines; what stands below keeps its place.
  corners: { flexDirection: 'row', gap: Styles.GUTTER, minHeight: 4 * TAPE_LINE },
  corner: { flex: 1 },
  date: { color: getTheme().TEXT_COLOR, fontSize: FontSizes.SMALLER },
});
