import type { EagerHandlerDefinition, HandlerDefinition } from '../config';
import { CanPlaySource } from '../constants';

/** Returns the first handler that can play this content type. Loads its code if necessary. */
export async function findHandler(
  definitions: HandlerDefinition[],
  contentType: string,
): Promise<EagerHandlerDefinition> {
  const accepts = ({ canPlayType }: Pick<EagerHandlerDefinition['Handler'], 'canPlayType'>) =>
    canPlayType(contentType) === CanPlaySource.PROBABLY;
  for (const definition of definitions) {
    if ('Handler' in definition) {
      if (accepts(definition.Handler)) return definition;
    } else if (accepts(definition)) {
      const Handler = await definition.loadHandler();
      if (definition.isCanPlayTypeConclusive || accepts(Handler)) {
        return { Handler, config: definition.config };
      }
    }
  }
  throw new Error(`No handler plays ${contentType}`);
}
