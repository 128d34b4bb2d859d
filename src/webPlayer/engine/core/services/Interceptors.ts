import { InterceptorTypes } from '../constants';
import type { TimeRange } from '../types';

interface Values {
  /**
   * Time in a film without its advertisements, in seconds. Plugins convert it to the time in the
   * stream, which includes the advertisements.
   */
  CONTENT_TIME_TO_STREAM_TIME: number;
  STREAM_TIME_TO_CONTENT_TIME: number;
  SEEKABLE_RANGE: TimeRange;
}

type Interceptor<Value> = (value: Value) => Value;

/** Lets plugins change certain values, such as the seekable range, before the player uses them. */
export class Interceptors {
  private readonly interceptors: { [Type in keyof Values]: Interceptor<Values[Type]>[] } = {
    [InterceptorTypes.CONTENT_TIME_TO_STREAM_TIME]: [],
    [InterceptorTypes.STREAM_TIME_TO_CONTENT_TIME]: [],
    [InterceptorTypes.SEEKABLE_RANGE]: [],
  };

  /** Adds an interceptor. Returns a function that removes it. */
  add<Type extends keyof Values>(type: Type, interceptor: Interceptor<Values[Type]>) {
    const interceptors = this.interceptors[type];
    interceptors.push(interceptor);
    return () => void interceptors.splice(interceptors.indexOf(interceptor), 1);
  }

  runInterceptors<Type extends keyof Values>(type: Type, value: Values[Type]): Values[Type] {
    return this.interceptors[type].reduce((result, interceptor) => interceptor(result), value);
  }
}
