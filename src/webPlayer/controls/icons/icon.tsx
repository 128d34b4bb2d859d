import type { ReactNode, SVGProps } from 'react';

export type IconProps = SVGProps<SVGSVGElement>;

interface Frame extends Pick<IconProps, 'className' | 'width' | 'height' | 'fill'> {
  viewBox: string;
}

const getClassNames = (name: string) => `tk-icon tk-icon--${name}`;

/** Creates an icon component. Its properties override the default attributes of the `svg` element. */
export const icon =
  (name: string, frame: Frame, drawing: ReactNode) =>
  (props: IconProps): ReactNode => (
    <svg className={getClassNames(name)} aria-hidden="true" {...frame} {...props}>
      {drawing}
    </svg>
  );

/** Creates an icon component that has no properties. */
export const fixedIcon = (name: string, frame: Frame, drawing: ReactNode) => (): ReactNode => (
  <svg className={getClassNames(name)} aria-hidden="true" {...frame}>
    {drawing}
  </svg>
);

/** Scales a drawing of 24 × 24 units to a square of another size. */
export const scaleSquare = (size: number, drawing: ReactNode) => (
  <g transform={`scale(${size / 24})`}>{drawing}</g>
);
