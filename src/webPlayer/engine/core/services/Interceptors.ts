import { InterceptorTypes } from '../constants';
import type { TimeRange } from '../types';

interface Values {
  /** From seconds of the programme alone to seconds of the stream with its advertisements. */
  CONTENT_TIME_TO_STREAM_TIME: number;
  STREAM_TIME_TO_CONTENT_TIME: number;
  /** Where the viewer may go. */
  SEEKABLE_RANGE: TimeRange;
}

type Interceptor<Value> = (value: Value) => Value;

/** Lets plugins have their say about a value before it is used. */
export class Interceptors {
  private readonly added: { [Type in keyof Values]: Interceptor<Values[Type]>[] } = {
    [InterceptorTypes.CONTENT_TIME_TO_STREAM_TIME]: [],
    [InterceptorTypes.STREAM_TIME_TO_CONTENT_TIME]: [],
    [InterceptorTypes.SEEKABLE_RANGE]: [],
  };

  /** Gives the function that takes the interceptor away again. */
  add<Type extends keyof Values>(type: Type, interceptor: Interceptor<Values[Type]>) {
    const own = this.added[type];
    own.push(interceptor);
    return () => void own.splice(own.indexOf(interceptor), 1);
  }

  runInterceptors<Type extends keyof Values>(type: Type, value: Values[Type]): Values[Type] {
    return this.added[type].reduce((result, interceptor) => interceptor(result), value);
  }
}
