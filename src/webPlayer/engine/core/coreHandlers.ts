import type { HandlerDefinition } from './config';
import { handler } from './config';
import { NativeHandler } from './handlers/native/NativeHandler';

/** What plays a source that no handler of the configuration takes. */
export const coreHandlers: HandlerDefinition[] = [handler({ Handler: NativeHandler })];
