import { useCopyToClipboard } from '../core/useCopyToClipboard';
import { ContextMenuItem } from './ContextMenuItem';

interface Props {
  text: string;
  /** The text to copy. The item isn't displayed while it is empty. */
  value: string;
  close: () => void;
}

/** A menu item that copies a text. It confirms this for a moment, and then closes the menu. */
export function CopyItem({ text, value, close }: Props) {
  const { isCopied, copy } = useCopyToClipboard(close);
  if (!value) return null;
  return (
    <ContextMenuItem onClick={() => copy(value)}>
      {isCopied ? `${text} - Copied!` : text}
    </ContextMenuItem>
  );
}
