import { fromEvent, share } from 'rxjs';

/** For controls that go by the window, and not by their own size. However many listen, it tells once. */
export const onWindowResize = fromEvent<UIEvent>(window, 'resize').pipe(share());
