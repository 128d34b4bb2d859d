import { $realm } from './realm/service';
import { SECTION_CARDS_PER_ROW } from './theme/cards';

const defaultOptions = {
  showChannelLogo: false,
  resultsPerPage: SECTION_CARDS_PER_ROW,
  transparentBackground: false,
  horizontalCard: false,
  /** Whether gaps between programmes in the guide can have the focus. */
  focusableEPGPlaceholder: true,
  centredLiveIndicator: true,
};
type Customisation = typeof defaultOptions;

const optionsByRealm = new Map<string | undefined, Customisation>([
  [
    'ktx.mervale',
    {
      showChannelLogo: true,
      resultsPerPage: SECTION_CARDS_PER_ROW - 2,
      transparentBackground: true,
      horizontalCard: true,
      focusableEPGPlaceholder: false,
      centredLiveIndicator: false,
    },
  ],
]);

let finalOptions: Customisation | undefined;

/**
 * Returns the layout options of the tenant. They no longer change once the tenant's settings have been
 * loaded, so that all screens use the same options.
 */
export function customisation(): Customisation {
  if (finalOptions) return finalOptions;
  const current = optionsByRealm.get($realm.data.name) ?? defaultOptions;
  if (!$realm.isBuiltIn) finalOptions = current;
  return current;
}
