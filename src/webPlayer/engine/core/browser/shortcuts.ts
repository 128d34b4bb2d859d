const modifiers = ['shift', 'ctrl', 'alt', 'meta'] as const;

export type KeyShortcut = { key: string } & { [Modifier in (typeof modifiers)[number]]?: boolean };

/**
 * Whether a key press matches a shortcut. Ignores the case of letters, because they are reported in
 * upper case while Shift is pressed.
 */
export const isShortcutPressed = (event: KeyboardEvent, shortcut: KeyShortcut) =>
  event.key.toLowerCase() === shortcut.key.toLowerCase() &&
  modifiers.every((name) => event[`${name}Key`] === Boolean(shortcut[name]));
