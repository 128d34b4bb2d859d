/** `undefined` for events that nothing comes with. */
export type Listener<Payload> = Payload extends undefined ? () => void : (payload: Payload) => void;
/**
 * As rest parameters of `emit`, this allows a call with the type alone if the event has no
 * payload.
 */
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

/**
 * `listener` is unknown because one list holds the listeners of all event types; `emit` casts it
 * back.
 */
interface Registered {
  type: PropertyKey;
  listener: unknown;
  isOnce: boolean;
}

/**
 * Calls listeners in the order in which they came; one that goes meanwhile still hears the event, and
 * one that fails does not keep it from the others.
 */
export class EventEmitter<Events extends object> {
  private registered: Registered[] = [];

  /**
   * Duplicates are kept: a listener that is added twice is called twice for each event.
   */
  on<Type extends keyof Events>(type: Type, listener: Listener<Events[Type]>) {
    this.registered = [...this.registered, { type, listener, isOnce: false }];
    return this;
  }

  once<Type extends keyof Events>(type: Type, listener: Listener<Events[Type]>) {
    this.registered = [...this.registered, { type, listener, isOnce: true }];
    return this;
  }

  /**
   * Removes every registration of this listener for this type, including duplicates and those made
   * with `once`.
   */
  off<Type extends keyof Events>(type: Type, listener: Listener<Events[Type]>) {
    this.registered = this.registered.filter(
      (one) => one.type !== type || one.listener !== listener,
    );
    return this;
  }

  removeAllListeners() {
    this.registered = [];
  }

  emit<Type extends keyof Events>(type: Type, ...payload: PayloadOf<Events[Type]>) {
    // This list is fixed before the first call, so a listener that is added during the event hears
    // only later ones.
    const called = this.registered.filter((one) => one.type === type);
    // Removed before the calls, so that a `once` listener that emits the same event again isn't
    // called a second time.
    this.registered = this.registered.filter((one) => !(one.isOnce && called.includes(one)));
    for (const { listener } of called) {
      try {
        (listener as (...payload: PayloadOf<Events[Type]>) => void)(...payload);
      } catch (error) {
        // Catches only what a listener throws directly, not the rejection of a promise that it
        // returns.
        console.error(error);
      }
    }
  }

  /** For those who listen to several events and leave them all together. */
  createSubscriptionContext(): SubscriptionContext<Events> {
    // Holds one function per listener and type that is still subscribed through this context.
    const ends = new Set<() => void>();
    const endAll = (some: Iterable<() => void>) => {
      for (const end of [...some]) {
        ends.delete(end);
        end();
      }
    };
    return {
      on: (types, listener) => {
        const own = (Array.isArray(types) ? types : [types]).map((type) => {
          // `off` compares functions, and this wrapper is a new one for each type, so passing the
          // original listener to `off` doesn't remove it; `unsubscribe` does.
          const heard = ((payload: Events[typeof type]) => listener(type, payload)) as Listener<
            Events[typeof type]
          >;
          this.on(type, heard);
          return () => void this.off(type, heard);
        });
        for (const end of own) ends.add(end);
        return { unsubscribe: () => endAll(own) };
      },
      // The context stays usable afterwards: a later `on` fills the set again.
      unsubscribe: () => endAll(ends),
    };
  }
}
