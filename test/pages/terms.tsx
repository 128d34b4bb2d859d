import { View } from 'react-native';
import { ScrollablePagedView } from '../../src/screens/Licence/terms/ScrollablePagedView';
import { records, render, screen } from './focus';

/** Displays a text of this height on a page of 900 pixels, and records the viewer's decision. */
export const openText = (height: number) =>
  render(
    screen(
      { screenName: 'LicenceTerms' },
      <View key="page" style={{ height: 900 }}>
        <ScrollablePagedView
          title="Terms"
          buttonCancelLabel="Cancel"
          buttonNextLabel="Next"
          buttonConfirmLabel="Agree"
          onCancel={() => records.push('cancelled')}
          onConfirm={() => records.push('agreed')}
        >
          <View style={{ height }} testID="text" />
        </ScrollablePagedView>
      </View>,
    ),
  );
