/** In the old way, since sets load their pages from where the new one is forbidden. */
export function copyToClipboard(text: string) {
  const field = Object.assign(document.createElement('textarea'), { value: text, readOnly: true });
  Object.assign(field.style, { position: 'absolute', left: '-9999px' });
  const focused = document.activeElement;
  document.body.append(field);
  field.select();
  document.execCommand('copy');
  field.remove();
  if (focused instanceof HTMLElement) focused.focus();
}
