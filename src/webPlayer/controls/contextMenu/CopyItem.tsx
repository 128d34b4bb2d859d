import { useCopyToClipboard } from '../core/useCopyToClipboard';
import { ContextMenuItem } from './ContextMenuItem';

interface Props {
  text: string;
  /** What is copied; without it there is nothing to show. */
  value: string;
  close: () => void;
}

/** Says that it worked before the menu closes. */
export function CopyItem({ text, value, close }: Props) {
  const { isCopied, copy } = useCopyToClipboard(close);
  if (!value) return null;
  return (
    <ContextMenuItem onClick={() => copy(value)}>
      {isCopied ? `${text} - Copied!` : text}
    </ContextMenuItem>
  );
}
