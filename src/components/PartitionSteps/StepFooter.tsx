import { StyleSheet, View } from 'react-native';
import { Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import type { PartitionType } from '../../lib/store/partitions/actions';
import { useTranslate } from '../../localisation/context';
import { ERROR_DESCRIPTION_LABELS } from '../../localisation/labelKeys';
import { Button } from '../Button';
import { BackgroundColor } from '../buttonColors';
import { Text } from '../Text';
import { allowsMultiple } from './rules';

interface Step {
  type: PartitionType;
  /** How many of its options are chosen. */
  count: number;
  isEditingMode: boolean;
}

interface Props extends Step {
  isBusy: boolean;
  hasFailed: boolean;
  onPress(): void;
  goBack?: () => void;
}

/** What is written on the main button; nothing where the press on an option is what goes on. */
function labelOf({ type, count, isEditingMode }: Step) {
  if (isEditingMode) return 'save';
  const isMandatory = Boolean(type.minOptions);
  if (count === 0) return isMandatory ? allowsMultiple(type) && 'continue' : 'skip';
  return 'continue';
}

/** Ends a step of the choice, or the whole. */
export function StepFooter({ isBusy, hasFailed, onPress, goBack, ...step }: Props) {
  const { translate } = useTranslate();
  const label = labelOf(step);
  return (
    <View>
      {hasFailed && (
        <Text style={styles.failure}>
          {translate(ERROR_DESCRIPTION_LABELS.DEFAULT_ERROR_MESSAGE)}
        </Text>
      )}
      <View style={styles.buttons}>
        {goBack && (
          <Button label="goBack" backgroundColor={BackgroundColor.SECONDARY} onPress={goBack} />
        )}
        {label && (
          <Button
            label={label}
            backgroundColor={BackgroundColor.PRIMARY}
            disabled={isBusy || step.count < (step.type.minOptions ?? 0)}
            onPress={onPress}
          />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  failure: { color: getTheme().ERROR_COLOR, textAlign: 'center' },
  buttons: {
    flexDirection: 'row',
    justifyContent: 'center',
    gap: Styles.GUTTER_BIG,
    marginTop: Styles.GUTTER,
  },
});
