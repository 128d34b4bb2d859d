import { StyleSheet, View } from 'react-native';
import { Text } from '../../../../components/Text';
import { Styles } from '../../../../foundation/theme/metrics';
import { getTheme } from '../../../../foundation/theme/theme';
import { CancelOnBack } from '../CancelOnBack';
import { PaymentLoader } from '../PaymentLoader';
import type { PaymentProps } from '../PaymentProps';
import { CardsList } from './CardsList';
import { useBasket } from './useBasket';
import { useCardPayment } from './useCardPayment';

/** Lets the viewer pay for a plan with a credit card that they have saved with the service. */
export function CardPayment(props: PaymentProps) {
  const { entry, onEnd, layout } = props;
  const { cards, basket, refillBasket } = useBasket(entry, onEnd);
  const pay = useCardPayment(props, refillBasket);
  const { name, description } = entry.licence;
  return (
    <View style={styles.column}>
      <CancelOnBack onEnd={onEnd} />
      <View style={[styles.summary, layout.column]}>
        <Text numberOfLines={1} style={styles.name}>
          {name}
        </Text>
        <Text numberOfLines={4} style={styles.description}>
          {description}
        </Text>
      </View>
      {basket ? (
        <CardsList {...{ cards, basket, layout, pay }} currentLicence={entry} />
      ) : (
        <PaymentLoader />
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
