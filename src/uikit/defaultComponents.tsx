import { FocusableElement } from '../focus/FocusableElement';
import { textOf } from './attributes';
import { Button } from './components/Button/Button';
import type { Components, ElementAction, ElementComponent, ElementProps } from './PageManager';
import { ButtonType } from './theme';

const MappedButton = ({ text, type, action, context, onAction }: ElementProps) => (
  <FocusableElement focusKey={context.key} onEnterPress={() => onAction(action as ElementAction)}>
    {(focused) => (
      <Button
        text={textOf(text)}
        type={Object.values(ButtonType).find((known) => known === type)}
        focused={focused}
      />
    )}
  </FocusableElement>
);

/** What draws each type of element, unless the client has something of its own for it. */
export const DEFAULT_COMPONENTS: Components = new Map<string, ElementComponent>([
  ['bucket', () => null],
  ['button', MappedButton],
]);
