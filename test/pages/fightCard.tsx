import type { ComponentProps } from 'react';
import { FighterProfileApi } from '../../src/lib/store/fighterProfile/workflows';
import { onBackKey } from '../../src/platform/remote';
import { EventList } from '../../src/views/Video/fightCard/EventList';
import { records } from './focus';

// The bouts of a fight night. Each fighter's last name is "No" and the fighter's id.
export { render } from './focus';

FighterProfileApi.getProfiles = async (...ids) => {
  records.push(`requests ${ids.slice(0, 2).join(' and ')}`);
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
