import type { ReactNode, SVGProps } from 'react';

export type IconProps = SVGProps<SVGSVGElement>;

interface Frame extends Pick<IconProps, 'className' | 'width' | 'height' | 'fill'> {
  viewBox: string;
}

/** The names by which the style sheet finds an icon. */
const named = (name: string) => `tk-icon tk-icon--${name}`;

/** An icon that takes whatever a drawing can have, in place of its own. */
export const icon =
  (name: string, frame: Frame, drawing: ReactNode) =>
  (props: IconProps): ReactNode => (
    <svg className={named(name)} aria-hidden="true" {...frame} {...props}>
      {drawing}
    </svg>
  );

/** An icon that is always the same. */
export const fixedIcon = (name: string, frame: Frame, drawing: ReactNode) => (): ReactNode => (
  <svg className={named(name)} aria-hidden="true" {...frame}>
    {drawing}
  </svg>
);

/** Lines on a square of 24 units, in a box of another size. */
export const onSquare = (size: number, drawing: ReactNode) => (
  <g transform={`scale(${size / 24})`}>{drawing}</g>
);
