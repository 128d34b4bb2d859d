import { StyleSheet, type ViewStyle } from 'react-native';

/**
 * Returns the CSS selector for all views with this style. In react-native-web, each style value has its
 * own class.
 */
function getSelector(style: ViewStyle) {
  const { resolve } = StyleSheet as unknown as { resolve(style: ViewStyle): [string] };
  return `.${resolve(StyleSheet.create({ style }).style)[0]}`;
}

/** Replaces `gap` in flexbox layouts with margins, for older browsers that don't support it. */
function installPolyfill() {
  const row = getSelector({ flexDirection: 'row' });
  const wrapping = getSelector({ flexWrap: 'wrap' });
  const child = `:not(${getSelector({ position: 'absolute' })})`;
  const laterChildren = `>${child}~${child}`;
  // Use a separate stylesheet, since react-native-web counts the rules in its own one.
  const { sheet } = document.head.appendChild(document.createElement('style'));
  const { insertRule } = CSSStyleSheet.prototype;

  CSSStyleSheet.prototype.insertRule = function (rule, index) {
    const [, container, gap] = /^(\.[\w-]+)\{gap:([^;]+);\}$/.exec(rule) ?? [];
    if (container) {
      sheet?.insertRule(`${container}:not(${row})${laterChildren}{margin-top:${gap}}`);
      sheet?.insertRule(
        `${container}${row}:not(${wrapping})${laterChildren}{margin-inline-start:${gap}}`,
      );
      // If the views wrap, add half of the gap on each side of every view, because it is unknown which
      // views begin a line.
      sheet?.insertRule(`${container}${wrapping}>${child}{margin:calc(${gap} / 2)}`);
    }
    return insertRule.call(this, rule, index);
  };
}

// Check `WeakRef`, which browsers support since the same version as `gap` in flexbox layouts. A check
// for `gap` itself would also succeed in browsers that only support it in grids.
if (!('WeakRef' in globalThis)) installPolyfill();
