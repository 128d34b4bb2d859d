import type { ReactNode } from 'react';
import { unstable_createElement as createElement } from 'react-native-web';

/**
 * Creates a component that renders an SVG element. The build replaces the package `react-native-svg`
 * with this file, since browsers have elements with the same properties.
 */
const createVector = (tag: string) => (props: object) => createElement(tag, props) as ReactNode;

export const Svg = createVector('svg');
export const G = createVector('g');
export const Path = createVector('path');
export const Rect = createVector('rect');
export const Circle = createVector('circle');
export const Defs = createVector('defs');
export const LinearGradient = createVector('linearGradient');
export const Stop = createVector('stop');
