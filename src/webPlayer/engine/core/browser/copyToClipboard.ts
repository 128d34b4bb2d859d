const toText = (value: unknown) =>
  typeof value === 'object' ? JSON.stringify(value, null, 2) : String(value);

/**
 * Copies a value to the clipboard and returns whether that worked. Uses the old `execCommand`, because
 * the newer clipboard API is missing on pages without HTTPS.
 */
export function copyToClipboard(value: unknown): boolean {
  const field = Object.assign(document.createElement('textarea'), {
    value: toText(value),
    readOnly: true,
  });
  Object.assign(field.style, { position: 'absolute', left: '-9999px' });
  const focused = document.activeElement;
  document.body.append(field);
  field.select();
  const isCopied = document.execCommand('copy');
  field.remove();
  if (focused instanceof HTMLElement) focused.focus();
  return isCopied;
}
