import { ScreenContainer } from '../../../focus/ScreenContainer';
import type { Id } from '../../../lib/store/content/model';
import { STACK_NAMES } from '../../../navigation/routes';
import { ComposedCollectionPage } from '../../../views/ComposedPage/ComposedCollectionPage';
import { FirstSeason } from './FirstSeason';

/** Either the id of a season, or that of a series whose first season is displayed. */
interface Props {
  id?: Id;
  seriesId?: Id;
}

/**
 * The screen of a season. Its tabs change the season without opening a new screen, so that the back key
 * doesn't return to the previous season.
 */
export const SeasonContainer = ({ id, seriesId }: Props) => (
  <ScreenContainer screenName={STACK_NAMES.Season}>
    {id === undefined && seriesId !== undefined ? (
      <FirstSeason key={seriesId} seriesId={seriesId} />
    ) : (
      <ComposedCollectionPage id={id} />
    )}
  </ScreenContainer>
);
