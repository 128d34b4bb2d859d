import Emitter from 'eventemitter3';

/** Maps the types of events to what comes with them; `undefined` for nothing. */
type Listeners<Events> = {
  [Type in keyof Events]: Events[Type] extends undefined
    ? () => void
    : (payload: Events[Type]) => void;
};

interface Subscription {
  unsubscribe: () => void;
}

export interface SubscriptionContext<Events> extends Subscription {
  on<Type extends keyof Events>(
    types: Type | Type[],
    listener: (type: Type, payload: Events[Type]) => void,
  ): Subscription;
}

/** Listeners are called in the order in which they came; one that goes meanwhile still hears the event. */
export class EventEmitter<Events extends object> extends Emitter<Listeners<Events>> {
  /** For those who listen to several events and leave them all together. */
  createSubscriptionContext(): SubscriptionContext<Events> {
    const emitter = this as unknown as Emitter;
    const ends = new Set<() => void>();
    const endAll = (some: Iterable<() => void>) => {
      for (const end of [...some]) {
        ends.delete(end);
        end();
      }
    };
    return {
      on(types, listener) {
        const own = (Array.isArray(types) ? types : [types]).map((type) => {
          const heard = (payload: Events[typeof type]) => listener(type, payload);
          emitter.on(type as string, heard);
          return () => void emitter.off(type as string, heard);
        });
        for (const end of own) ends.add(end);
        return { unsubscribe: () => endAll(own) };
      },
      unsubscribe: () => endAll(ends),
    };
  }
}
