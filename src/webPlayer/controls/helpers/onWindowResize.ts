import { fromEvent, share } from 'rxjs';

/** Emits when the size of the window changes. All subscribers share one event listener. */
export const onWindowResize = fromEvent<UIEvent>(window, 'resize').pipe(share());
