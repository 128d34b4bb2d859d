import { fieldsOf } from '../core/body';
import { forAnyone } from '../core/routes';

/** For tests and for trying things out: what the service shall do, and what it received. */
export const controlRoutes = [
  forAnyone.post('/control/faults', ({ world, body }) => {
    const fault = fieldsOf(body, {
      path: 'text',
      method: 'text?',
      delay: 'number?',
      status: 'number?',
      drop: 'boolean?',
      times: 'number?',
    });
    world.faults.add(fault);
  }),

  forAnyone.delete('/control/faults', ({ world }) => world.faults.clear()),

  forAnyone.post('/control/expire-sessions', ({ world }) => world.tokens.expireSessions()),

  forAnyone.get('/control/requests', ({ world, query }) => {
    const path = query.get('path');
    return path ? world.log.on(path) : world.log.entries;
  }),

  forAnyone.delete('/control/requests', ({ world }) => world.log.clear()),
];
