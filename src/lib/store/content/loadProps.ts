import { isPlaystation4 } from '../../../foundation/identity';
import { $realm } from '../../../foundation/realm/service';
import { SECTION_CARDS_PER_ROW } from '../../../foundation/theme/cards';
import type { SectionLoadProps } from './model';

export const BUCKETS_PER_PAGE = isPlaystation4 ? 10 : 4;

let props: SectionLoadProps | undefined;

/** What is asked for with a section page. Made on first use, when the realm's settings are there. */
export function defaultSectionLoadProps(): SectionLoadProps {
  props ??= {
    resultPerPage: SECTION_CARDS_PER_ROW,
    bucketPerPage: BUCKETS_PER_PAGE,
    displayGeoblocked: $realm.dataRaw.geoBlockedContentDisplayMode,
  };
  return props;
}
