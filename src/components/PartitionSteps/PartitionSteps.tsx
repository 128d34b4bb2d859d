import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import { useTranslate } from '../../localisation/context';
import {
  BUTTON_LABELS,
  ERROR_DESCRIPTION_LABELS,
  ERROR_TITLE_LABELS,
} from '../../localisation/labelKeys';
import { List } from '../../platform/List';
import { ErrorView } from '../ErrorView';
import { Loader } from '../Loader';
import { Text } from '../Text';
import type { PartitionMode } from './Partition';
import { PartitionList } from './PartitionList';
import { PartitionTypeTab } from './PartitionTypeTab';
import { chosenOf } from './rules';
import { StepFooter } from './StepFooter';
import { type Steps, usePartitionSteps } from './usePartitionSteps';

interface Props extends Pick<Steps, 'submitPartitions'>, Partial<Omit<Steps, 'submitPartitions'>> {
  mode: PartitionMode;
  /** How many tiles a line of the grid has. */
  columns?: number;
  showHeader?: boolean;
}

function Header({ typeName }: { typeName: string }) {
  const { translate } = useTranslate();
  return (
    <View>
      <Text style={styles.title}>
        {translate('selectYourPartitionTitle', { partitionName: typeName })}
      </Text>
      <Text style={styles.description}>
        {translate('selectYourPartitionDescription', { partitionName: typeName.toLowerCase() })}
      </Text>
    </View>
  );
}

/**
 * Lets the viewer choose what the service shows, such as favourite teams: step by step the first
 * time, and any type at once when an earlier choice is edited.
 */
export const PartitionSteps = memo(function PartitionSteps(props: Props) {
  const { submitPartitions, mode, columns = 1, showHeader = true } = props;
  const { isEditingMode = false, showFooter = true } = props;
  const steps = usePartitionSteps({ submitPartitions, isEditingMode, showFooter });
  const { types, type, marks, isFetching, isFetchingOptions, isUpdating, updatingError } = steps;

  if (!type) {
    if (isFetching) return <Loader />;
    if (!steps.fetchingError) return null;
    return (
      <ErrorView
        title={ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE}
        subtitle={ERROR_DESCRIPTION_LABELS.APPLE_TV_ERROR_MESSAGE}
        buttons={[{ text: BUTTON_LABELS.TRY_AGAIN, onPress: steps.load, noForceFocus: true }]}
      />
    );
  }

  const { displayName } = type;
  const isAccordion = isEditingMode && mode === 'COLUMN';
  return (
    <View style={styles.step}>
      {showHeader && displayName && <Header typeName={displayName} />}
      {isEditingMode && mode === 'GRID' && (
        <List
          horizontal
          data={types}
          keyExtractor={({ name }) => name}
          renderItem={({ item, index }) => (
            <PartitionTypeTab
              partition={item}
              isSelected={item === type}
              handlePress={() => item !== type && steps.toggle(index)}
            />
          )}
          contentContainerStyle={styles.tabs}
        />
      )}
      <View style={styles.options}>
        <PartitionList
          // Another type begins at its top.
          key={isAccordion ? undefined : type.name}
          {...{ mode, columns, marks, isFetchingOptions }}
          type={steps.isOpen ? type : undefined}
          tabs={isAccordion ? types : undefined}
          terms={steps.terms}
          onPress={steps.press}
          onPressTab={steps.toggle}
        />
      </View>
      {showFooter && (
        <StepFooter
          type={type}
          count={chosenOf(type, marks).length}
          isEditingMode={isEditingMode}
          isBusy={isFetching || isFetchingOptions || isUpdating}
          hasFailed={Boolean(updatingError)}
          onPress={steps.proceed}
          goBack={isEditingMode ? undefined : steps.goBack}
        />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  step: { flex: 1 },
  title: {
    color: getTheme().TITLE_COLOR,
    fontSize: Styles.FONT_SIZE_TITLE,
    textTransform: getTheme().TEXT_TRANSFORM,
  },
  description: { marginBottom: Styles.GUTTER },
  tabs: { gap: Styles.GUTTER },
  options: { flex: 1 },
});
