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
  /** Number of selected options. */
  count: number;
  isEditingMode: boolean;
}

interface Props extends Step {
  isBusy: boolean;
  hasFailed: boolean;
  onPress(): void;
  goBack?: () => void;
}

/**
 * Returns the label key of the main button. Returns false while the viewer must still choose a single
 * option: pressing an option already leads to the next step.
 */
function getLabel({ type, count, isEditingMode }: Step) {
  if (isEditingMode) return 'save';
  const isMandatory = Boolean(type.minOptions);
  if (count === 0) return isMandatory ? allowsMultiple(type) && 'continue' : 'skip';
  return 'continue';
}

/** The buttons below the options, which lead to the next step or save the selection. */
export function StepFooter({ isBusy, hasFailed, onPress, goBack, ...step }: Props) {
  const { translate } = useTranslate();
  const label = getLabel(step);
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
