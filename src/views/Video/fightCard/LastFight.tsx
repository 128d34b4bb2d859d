import { StyleSheet, View } from 'react-native';
import { Text } from '../../../components/Text';
import { Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { useTranslate } from '../../../localisation/context';
import type { FightCorner, Fighters } from './bouts';
import { cornerStyles, FontSizes, TAPE_LINE_HEIGHT, tapeTexts } from './layout';
import { getSideText, lastFightFields } from './tape';

/** The date, the result and the opponent of each fighter's last fight. */
export function LastFight(fighters: Fighters) {
  const { translate } = useTranslate();
  const textsOf = (corner: FightCorner) => {
    const fighter = fighters[corner];
    return (
      <View style={styles.corner}>
        {lastFightFields.map((key) => (
          <Text
            key={key}
            style={[tapeTexts.fighter, cornerStyles[corner].text, key === 'date' && styles.date]}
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
  // Reserve four lines for the date, the result and the opponent. A long result takes two lines, and
  // the texts below must not move when the statistics have been loaded.
  corners: { flexDirection: 'row', gap: Styles.GUTTER, minHeight: 4 * TAPE_LINE_HEIGHT },
  corner: { flex: 1 },
  date: { color: getTheme().TEXT_COLOR, fontSize: FontSizes.SMALLER },
});
