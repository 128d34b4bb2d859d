import type { ReactNode } from 'react';
import { unstable_createElement as createElement } from 'react-native-web';

/**
 * The toolkit's vector elements. A browser has its own, which take the same properties; the build
 * puts this file in the place of `react-native-svg`.
 */
const drawnAs = (tag: string) => (props: object) => createElement(tag, props) as ReactNode;

export const Svg = drawnAs('svg');
export const G = drawnAs('g');
export const Path = drawnAs('path');
export const Rect = drawnAs('rect');
export const Circle = drawnAs('circle');
export const Defs = drawnAs('defs');
export const LinearGradient = drawnAs('linearGradient');
export const Stop = drawnAs('stop');
