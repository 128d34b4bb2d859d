import { ScreenContainer } from '../../../focus/ScreenContainer';
import type { Id } from '../../../lib/store/content/model';
import { STACK_NAMES } from '../../../navigation/routes';
import { ComposedCollectionPage } from '../../../views/ComposedPage/ComposedCollectionPage';
import { FirstSeason } from './FirstSeason';

/** Either a season, or a series that begins with its first one. */
interface Props {
  id?: Id;
  seriesId?: Id;
}

/** The screen of a season. Its tabs give it another one without a step for Back to take. */
export const SeasonContainer = ({ id, seriesId }: Props) => (
  <ScreenContainer screenName={STACK_NAMES.Season}>
    {id === undefined && seriesId !== undefined ? (
      <FirstSeason key={seriesId} seriesId={seriesId} />
    ) : (
      <ComposedCollectionPage id={id} />
    )}
  </ScreenContainer>
);
