import type { ComponentProps } from 'react';
import { FighterProfileApi } from '../../src/lib/store/fighterProfile/workflows';
import { onBackKey } from '../../src/platform/remote';
import { EventList } from '../../src/views/Video/fightCard/EventList';
import { records } from './focus';

/** The card of a fight night, for the page with controls. Each fighter is called by a number. */
export { render } from './focus';

FighterProfileApi.getProfiles = async (...ids) => {
  records.push(`asks for ${ids.slice(0, 2).join(' and ')}`);
  return ids
    .slice(0, 2)
    .map((id) => ({ externalSource: { id: Number(id) }, lastName: `No ${id}` }));
};
onBackKey(() => {
  records.push('back');
  return true;
});

export const eventList = (props: ComponentProps<typeof EventList>) => (
  <EventList key="events" {...props} />
);
