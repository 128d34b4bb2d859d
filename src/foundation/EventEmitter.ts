/** A listener for an event. It is called without an argument if the event has no payload. */
export type Listener<Payload> = Payload extends undefined ? () => void : (payload: Payload) => void;
export type PayloadOf<Payload> = Payload extends undefined ? [] : [payload: Payload];

interface Subscription {
  unsubscribe: () => void;
}

interface SubscriptionContext<Events> extends Subscription {
  on<Type extends keyof Events>(
    types: Type | Type[],
    listener: (type: Type, payload: Events[Type]) => void,
  ): Subscription;
}

interface Registration {
  type: PropertyKey;
  listener: unknown;
  isOnce: boolean;
}

/**
 * Calls the listeners of an event in the order in which they were added. A listener that is removed
 * while an event is emitted still receives that event. If one listener throws an error, the others are
 * called nevertheless.
 */
export class EventEmitter<Events extends object> {
  private registrations: Registration[] = [];

  on<Type extends keyof Events>(type: Type, listener: Listener<Events[Type]>) {
    this.registrations = [...this.registrations, { type, listener, isOnce: false }];
    return this;
  }

  once<Type extends keyof Events>(type: Type, listener: Listener<Events[Type]>) {
    this.registrations = [...this.registrations, { type, listener, isOnce: true }];
    return this;
  }

  off<Type extends keyof Events>(type: Type, listener: Listener<Events[Type]>) {
    this.registrations = this.registrations.filter(
      (one) => one.type !== type || one.listener !== listener,
    );
    return this;
  }

  removeAllListeners() {
    this.registrations = [];
  }

  emit<Type extends keyof Events>(type: Type, ...payload: PayloadOf<Events[Type]>) {
    const matching = this.registrations.filter((one) => one.type === type);
    this.registrations = this.registrations.filter(
      (one) => !(one.isOnce && matching.includes(one)),
    );
    for (const { listener } of matching) {
      try {
        (listener as (...payload: PayloadOf<Events[Type]>) => void)(...payload);
      } catch (error) {
        console.error(error);
      }
    }
  }

  /**
   * Returns an object that can add one listener for several events. Its `unsubscribe` removes all
   * listeners that were added with it.
   */
  createSubscriptionContext(): SubscriptionContext<Events> {
    const removers = new Set<() => void>();
    const removeAll = (some: Iterable<() => void>) => {
      for (const remove of [...some]) {
        removers.delete(remove);
        remove();
      }
    };
    return {
      on: (types, listener) => {
        const own = (Array.isArray(types) ? types : [types]).map((type) => {
          const listenerOfType = ((payload: Events[typeof type]) =>
            listener(type, payload)) as Listener<Events[typeof type]>;
          this.on(type, listenerOfType);
          return () => void this.off(type, listenerOfType);
        });
        for (const remove of own) removers.add(remove);
        return { unsubscribe: () => removeAll(own) };
      },
      unsubscribe: () => removeAll(removers),
    };
  }
}
