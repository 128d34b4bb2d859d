import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { Svg } from 'react-native-svg';

export interface SvgIconProps {
  width?: number;
  height?: number;
  fill?: string;
  fillOpacity?: number;
  /** Which part of the drawing fills the size: left, top, width, height. */
  viewBox?: string;
  style?: StyleProp<ViewStyle>;
}

interface Look {
  viewBox: string;
  size?: readonly [width: number, height: number];
  /** White unless given; a function is asked at every drawing. */
  fill?: string | (() => string);
  /**
   * Draws lines of this width in place of filled shapes. Across the set they are a twelfth of the
   * view box, so that icons of one size look equally heavy.
   */
  line?: number;
}

type Shapes = ReactNode | ((props: SvgIconProps & { fill: string }) => ReactNode);

/**
 * An icon. Its shapes take the colour that the caller asks for; exceptions say so themselves.
 */
export function createIcon({ viewBox, size, fill = '#fff', line }: Look, shapes: Shapes) {
  return (given: SvgIconProps) => {
    const color = given.fill || (fill instanceof Function ? fill() : fill);
    const width = given.width || size?.[0];
    const height = given.height || size?.[1];
    const paint = line
      ? ({
          fill: 'none',
          stroke: color,
          strokeWidth: line,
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
        {...paint}
      >
        {shapes instanceof Function ? shapes({ ...given, width, height, fill: color }) : shapes}
      </Svg>
    );
  };
}
