const modifiers = ['shift', 'ctrl', 'alt', 'meta'] as const;

export type KeyShortcut = { key: string } & { [Modifier in (typeof modifiers)[number]]?: boolean };

/** With Shift, a letter arrives as a capital. */
export const isShortcutPressed = (event: KeyboardEvent, shortcut: KeyShortcut) =>
  event.key.toLowerCase() === shortcut.key.toLowerCase() &&
  modifiers.every((name) => event[`${name}Key`] === Boolean(shortcut[name]));
