const textOf = (value: unknown) =>
  typeof value === 'object' ? JSON.stringify(value, null, 2) : String(value);

/**
 * In the old way, since sets load their pages from where the new one is forbidden. False where the
 * browser refused.
 */
export function copyToClipboard(value: unknown): boolean {
  const field = Object.assign(document.createElement('textarea'), {
    value: textOf(value),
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
