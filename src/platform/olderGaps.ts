import { StyleSheet, type ViewStyle } from 'react-native';

/**
 * `gap` for browsers that know it in grids alone. The toolkit writes one rule for each value of a
 * style, and gives a view the classes of all its values.
 */

function classOf(style: ViewStyle) {
  const { resolve } = StyleSheet as unknown as { resolve(style: ViewStyle): [string] };
  return `.${resolve(StyleSheet.create({ style }).style)[0]}`;
}

function spaceOut() {
  const row = classOf({ flexDirection: 'row' });
  const wrapping = classOf({ flexWrap: 'wrap' });
  const member = `:not(${classOf({ position: 'absolute' })})`;
  const followers = `>${member}~${member}`;
  // The toolkit counts the rules of its own sheet.
  const { sheet } = document.head.appendChild(document.createElement('style'));
  const { insertRule } = CSSStyleSheet.prototype;

  CSSStyleSheet.prototype.insertRule = function (rule, index) {
    const [, group, gap] = /^(\.[\w-]+)\{gap:([^;]+);\}$/.exec(rule) ?? [];
    if (group) {
      sheet?.insertRule(`${group}:not(${row})${followers}{margin-top:${gap}}`);
      sheet?.insertRule(`${group}${row}:not(${wrapping})${followers}{margin-inline-start:${gap}}`);
      // Nobody knows which of them begins a line.
      sheet?.insertRule(`${group}${wrapping}>${member}{margin:calc(${gap} / 2)}`);
    }
    return insertRule.call(this, rule, index);
  };
}

// The same versions brought both; a browser that is asked for `gap` itself thinks of its grids.
if (!('WeakRef' in globalThis)) spaceOut();
