import { ScreenContainer } from '../../../focus/ScreenContainer';
import type { Id } from '../../../lib/store/content/model';
import { STACK_NAMES } from '../../../navigation/routes';
import { ComposedCollectionPage } from '../../../views/ComposedPage/ComposedCollectionPage';

/** The screen of a season. Its tabs give it another one without a step for Back to take. */
export const SeasonContainer = ({ id }: { id?: Id }) => (
  <ScreenContainer screenName={STACK_NAMES.Season}>
    <ComposedCollectionPage id={id} />
  </ScreenContainer>
);
