import { StyleSheet, View } from 'react-native';
import { Text } from '../../../../components/Text';
import { BackPressComponent } from '../../../../focus/BackPressComponent';
import { Styles } from '../../../../foundation/theme/metrics';
import { getTheme } from '../../../../foundation/theme/theme';
import { absorbBackKey } from '../../../../platform/remote';
import type { PaymentProps } from '../PaymentProps';
import { PaymentWait } from '../PaymentWait';
import { CardsList } from './CardsList';
import { useBasket } from './useBasket';
import { useCardPayment } from './useCardPayment';

/** Pays a plan with one of the cards that the viewer has saved with the service. */
export function CardPayment({ entry, onEnd, place }: PaymentProps) {
  const { cards, basket, fillAgain } = useBasket(entry, onEnd);
  const pay = useCardPayment(entry, fillAgain, onEnd);
  const { name, description } = entry.licence;
  return (
    <View style={styles.column}>
      <BackPressComponent
        callback={() => {
          absorbBackKey();
          onEnd();
          return true;
        }}
      />
      <View style={[styles.summary, place.column]}>
        <Text numberOfLines={1} style={styles.name}>
          {name}
        </Text>
        <Text numberOfLines={4} style={styles.description}>
          {description}
        </Text>
      </View>
      {basket ? (
        <CardsList {...{ cards, basket, place, pay }} currentLicence={entry} />
      ) : (
        <PaymentWait />
      )}
    </View>
  );
}

const { WHITE_COLOR, TEXT_COLOR } = getTheme();
const styles = StyleSheet.create({
  column: { gap: Styles.GUTTER_SMALL },
  summary: { gap: Styles.GUTTER_SMALL, paddingTop: Styles.GUTTER },
  name: {
    color: WHITE_COLOR,
    fontSize: Styles.FONT_SIZE_BIGGER,
    fontWeight: 'bold',
    textTransform: 'uppercase',
  },
  description: { color: TEXT_COLOR, fontSize: Styles.FONT_SIZE },
});
