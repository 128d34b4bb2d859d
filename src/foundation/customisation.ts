import { $realm } from './realm/service';
import { SECTION_CARDS_PER_ROW } from './theme/cards';

const standard = {
  showChannelLogo: false,
  resultsPerPage: SECTION_CARDS_PER_ROW,
  transparentBackground: false,
  horizontalCard: false,
  /** Gaps in the programme can be reached with the remote. */
  focusableEPGPlaceholder: true,
  centredLiveIndicator: true,
};
type Customisation = typeof standard;

const byRealm = new Map<string | undefined, Customisation>([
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

let fixed: Customisation | undefined;

/** The realm's own layout. It stays for the run once the realm's settings have arrived. */
export function customisation(): Customisation {
  if (fixed) return fixed;
  const current = byRealm.get($realm.data.name) ?? standard;
  if (!$realm.isBuiltIn) fixed = current;
  return current;
}
