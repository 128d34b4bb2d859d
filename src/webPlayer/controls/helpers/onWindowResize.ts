import { fromEvent, share } from 'rxjs';

/** However many listen, the window tells once. */
export const onWindowResize = fromEvent<UIEvent>(window, 'resize').pipe(share());
