import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { Svg } from 'react-native-svg';

export interface DrawingProps {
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
}

type Shapes = ReactNode | ((props: DrawingProps & { fill: string }) => ReactNode);

/**
 * An icon. Its shapes are filled with the colour that the caller asks for; lines and exceptions say
 * so themselves.
 */
export function drawing({ viewBox, size, fill = '#fff' }: Look, shapes: Shapes) {
  return (given: DrawingProps) => {
    const color = given.fill || (fill instanceof Function ? fill() : fill);
    return (
      <Svg
        width={given.width || size?.[0]}
        height={given.height || size?.[1]}
        viewBox={given.viewBox || viewBox}
        fill={color}
        style={given.style}
      >
        {shapes instanceof Function ? shapes({ ...given, fill: color }) : shapes}
      </Svg>
    );
  };
}
