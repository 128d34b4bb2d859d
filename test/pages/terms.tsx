import { View } from 'react-native';
import { ScrollablePagedView } from '../../src/screens/Licence/terms/ScrollablePagedView';
import { draw, screen, told } from './focus';

/** A text so high on a page of 900; what the viewer decides is written down. */
export const openText = (height: number) =>
  draw(
    screen(
      { screenName: 'LicenceTerms' },
      <View key="page" style={{ height: 900 }}>
        <ScrollablePagedView
          title="Terms"
          buttonCancelLabel="Cancel"
          buttonNextLabel="Next"
          buttonConfirmLabel="Agree"
          onCancel={() => told.push('cancelled')}
          onConfirm={() => told.push('agreed')}
        >
          <View style={{ height }} testID="text" />
        </ScrollablePagedView>
      </View>,
    ),
  );
