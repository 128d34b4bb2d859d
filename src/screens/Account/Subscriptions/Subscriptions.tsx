/*
 * Loads the plans, sorts them and displays one of three things: a loader, the obstacle with a way
 * to retry, or the row of plans.
 */
import { Loader } from '../../../components/Loader';
import { sortLicences } from '../../Licence/licenceRules';
import { NoPlans } from '../../Licence/NoPlans';
import { getPlanObstacle } from '../../Licence/planObstacle';
import { LicencesRow } from '../../Licence/row/LicencesRow';
import { usePlans, useRetriedPlans } from '../../Licence/usePlans';
import { TitledPage } from '../TitledPage';

/** The screen with the paid plans. The viewer's own plans come first. */
export function Subscriptions() {
  const { all, isFetchingStore, ...plans } = usePlans();
  const shown = sortLicences(all);
  // `plans` no longer contains `all`, so the obstacle is judged by the sorted list. Use the
  // `obstacle` and `load` returned here for display, not the values passed in.
  const { obstacle, load } = useRetriedPlans(getPlanObstacle({ ...plans, shown }), plans.load);
  return (
    <TitledPage title="subscriptions" testID="subscriptions-screen-title">
      {obstacle === 'loading' ? (
        <Loader />
      ) : obstacle ? (
        <NoPlans obstacle={obstacle} onRetry={load} />
      ) : (
        <LicencesRow data={shown} fetchingStore={isFetchingStore} />
      )}
    </TitledPage>
  );
}
