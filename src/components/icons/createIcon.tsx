import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { Svg } from 'react-native-svg';

export interface SvgIconProps {
  width?: number;
  height?: number;
  fill?: string;
  fillOpacity?: number;
  /**
   * Part of the drawing to display, like the `viewBox` of an SVG image. By default, it is the whole
   * drawing.
   */
  viewBox?: string;
  style?: StyleProp<ViewStyle>;
}

interface IconOptions {
  viewBox: string;
  size?: readonly [width: number, height: number];
  /** Default colour of the icon. Use a function to read the colour from the theme at each render. */
  fill?: string | (() => string);
  /**
   * Width of the lines, for icons that consist of lines instead of filled shapes. Most icons use a
   * twelfth of the view box, so that they look equally bold at the same size.
   */
  lineWidth?: number;
}

type Shapes = ReactNode | ((props: SvgIconProps & { fill: string }) => ReactNode);

/**
 * Creates an icon component. The `fill` that is set by the caller applies to all shapes without a
 * colour of their own.
 */
export function createIcon(
  { viewBox, size, fill = '#fff', lineWidth }: IconOptions,
  shapes: Shapes,
) {
  return (given: SvgIconProps) => {
    const color = given.fill || (fill instanceof Function ? fill() : fill);
    const width = given.width || size?.[0];
    const height = given.height || size?.[1];
    const paintProps = lineWidth
      ? ({
          fill: 'none',
          stroke: color,
          strokeWidth: lineWidth,
          strokeLinecap: 'round',
          strokeLinejoin: 'round',
        } as const)
      : { fill: color };
    return (
      <Svg
        width={width}
        height={height}
        viewBox={given.viewBox || viewBox}
        style={given.style}
        {...paintProps}
      >
        {shapes instanceof Function ? shapes({ ...given, width, height, fill: color }) : shapes}
      </Svg>
    );
  };
}
