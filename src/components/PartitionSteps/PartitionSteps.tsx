/*
 * Displays one partition type at a time with its options, and passes the viewer's presses on to
 * the state that `usePartitionSteps` keeps. Until there is a type to display, a loader, an error
 * or nothing takes the place of the page. After that, the header, the list and the footer are all
 * drawn from the same `type` and `changes`, so the count in the footer matches the marks on the
 * options.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Styles } from '../../foundation/theme/metrics';
import { useTranslate } from '../../localisation/context';
import { List } from '../../platform/List';
import { ListError } from '../ListError';
import { ListHeader } from '../ListHeader';
import { Loader } from '../Loader';
import { ScreenTitle } from '../ScreenTitle';
import { Text } from '../Text';
import { useLoadError } from '../useLoadError';
import type { PartitionMode } from './Partition';
import { PartitionList } from './PartitionList';
import { PartitionTypeTab } from './PartitionTypeTab';
import { getSelected } from './rules';
import { StepFooter } from './StepFooter';
import { type Steps, usePartitionSteps } from './usePartitionSteps';

/**
 * Callers must say how a change is submitted. The other members of `Steps` may be left out and get
 * their defaults in the component.
 */
type Props = Pick<Steps, 'submitPartitions'> &
  Partial<Steps> & {
    mode: PartitionMode;
    /** Number of tiles in each row of the grid. */
    columns?: number;
    /**
     * Concerns the heading alone. The tabs of an edited grid are displayed even without it.
     */
    showHeader?: boolean;
  };

/**
 * Needs a name that is not empty, so the caller leaves the heading out for a type without
 * `displayName`.
 */
function Heading({ typeName }: { typeName: string }) {
  const { translate } = useTranslate();
  return (
    <>
      <ScreenTitle title="selectYourPartitionTitle" tokens={{ partitionName: typeName }} />
      <Text style={styles.description}>
        {translate('selectYourPartitionDescription', { partitionName: typeName.toLowerCase() })}
      </Text>
    </>
  );
}

/** Lets the viewer select options, such as favourite teams. */
export const PartitionSteps = memo(function PartitionSteps(props: Props) {
  const { submitPartitions, mode, columns = 1, showHeader = true } = props;
  const { isEditingMode = false, showFooter = true } = props;
  const steps = usePartitionSteps({ submitPartitions, isEditingMode, showFooter });
  const { types, type, changes, isFetching, isFetchingOptions, isUpdating, updatingError } = steps;

  // An error counts as a failed load just while there is no type. If a later fetch fails, the
  // options that are already displayed stay on the page.
  const { hasError, retry } = useLoadError(
    { hasFailed: Boolean(steps.fetchingError) && !type, isFetching, hasContent: Boolean(type) },
    steps.load,
  );
  // The error is checked before the loader. Code below this block can rely on `type` being set.
  if (!type) {
    if (hasError) return <ListError onRetry={retry} />;
    return isFetching ? <Loader /> : null;
  }

  const { displayName } = type;
  // An edited column puts the tabs into the list itself, and a press on the open tab can close it:
  // `isOpen` then turns false and the list gets no type, although `type` is still set here. An
  // edited grid has its tabs in the header and ignores a press on the current one, so its options
  // stay open. Both find the current tab with `===`, so `type` must be one of the objects in
  // `types`.
  const isAccordion = isEditingMode && mode === 'COLUMN';
  return (
    <View style={styles.step}>
      <ListHeader>
        {showHeader && displayName && <Heading typeName={displayName} />}
        {isEditingMode && mode === 'GRID' && (
          <List
            horizontal
            data={types}
            keyExtractor={({ name }) => name}
            renderItem={({ item, index }) => (
              <View style={styles.tab}>
                <PartitionTypeTab
                  partition={item}
                  isSelected={item === type}
                  handlePress={() => item !== type && steps.toggle(index)}
                />
              </View>
            )}
            contentContainerStyle={styles.tabs}
          />
        )}
      </ListHeader>
      <View style={styles.options}>
        <PartitionList
          // Use a new list for each type, so that its options start at the top. An accordion has all
          // types in one list.
          key={isAccordion ? undefined : type.name}
          {...{ mode, columns, changes, isFetchingOptions }}
          type={steps.isOpen ? type : undefined}
          tabs={isAccordion ? types : undefined}
          rules={steps.rules}
          onPress={steps.press}
          onPressTab={steps.toggle}
        />
      </View>
      {showFooter && (
        <StepFooter
          type={type}
          count={getSelected(type, changes).length}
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

/**
 * `step` and `options` both stretch, which leaves the list the height between header and footer.
 * The negative margin pulls the description closer to the title.
 */
const styles = StyleSheet.create({
  step: { flex: 1 },
  description: {
    marginTop: -Styles.GUTTER_SMALL,
    marginBottom: Styles.GUTTER_SMALL,
    paddingHorizontal: Styles.GUTTER,
  },
  // Align the titles of the tabs with the heading of the page.
  tabs: { paddingHorizontal: Styles.GUTTER - Styles.PADDING_SMALL },
  tab: { marginEnd: Styles.GUTTER },
  options: { flex: 1 },
});
