import type { Id } from '../../lib/store/content/model';
import { recordOf } from '../../uikit/attributes';
import { type ElementProps, PageManager } from '../../uikit/PageManager';
import { ComposedBucket } from './ComposedBucket';
import { ComposedButton } from './ComposedButton';
import { ComposedLayout } from './ComposedLayout';
import type { ComposedPageType } from './ComposedPageContext';
import { ComposedTabs } from './ComposedTabs';

export const LAYOUT = 'default';

/** Renders detail pages as the service describes them. */
export const pageManager = new PageManager();

const Row = ({ id, type }: ElementProps) => (
  <ComposedBucket key={String(id)} id={id as Id} type={type as ComposedPageType} />
);

/** Tabs for the seasons of a series. The first season that the service sends is the current one. */
function Seasons({ id, seasons }: ElementProps) {
  const { items } = recordOf(seasons);
  const [current] = Array.isArray(items) ? items : [];
  return current ? <ComposedTabs seriesId={id as Id} currentSeason={current} /> : null;
}

pageManager.registerLayout({ name: LAYOUT, component: ComposedLayout, zones: ['A'] });
pageManager.setComponent('bucket', Row);
pageManager.setComponent('button', ComposedButton);
pageManager.setComponent('series', Seasons);
