import type { Size } from './size';

/**
 * A colour stop of a gradient: its position from 0 to 1, its colour and its opacity. Stops that are
 * given as a colour only are evenly spaced.
 */
export type Stop = string | readonly [offset: number, colour: string, opacity?: number];

const short = (value: number) => Number(value.toFixed(2));

const escapes: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' };

const escaped = (text: string) =>
  text
    // biome-ignore lint/suspicious/noControlCharactersInRegex: XML can't contain these characters, not even escaped
    .replace(/[\u0000-\u0008\u000b\u000c\u000e-\u001f\ufffe\uffff]/g, '')
    .replace(/[&<>"]/g, (character) => escapes[character] ?? character);

/** Builds an SVG picture. Later elements cover earlier ones. */
export class Drawing {
  private readonly elements: string[] = [];
  private readonly definitions: string[] = [];
  private readonly gradients = new Map<string, string>();

  constructor(
    readonly width: number,
    readonly height: number,
  ) {}

  /** The length of the SVG text so far, in characters. */
  get svgLength() {
    return [...this.definitions, ...this.elements].reduce((sum, { length }) => sum + length, 0);
  }

  add(svg: string) {
    this.elements.push(svg);
  }

  fill(path: string, paint: string, attributes = '') {
    if (path) this.add(`<path d="${path}" fill="${paint}"${attributes && ` ${attributes}`}/>`);
  }

  line(path: string, paint: string, width: number, attributes = '') {
    this.add(
      `<path d="${path}" fill="none" stroke="${paint}" stroke-width="${short(width)}"${attributes && ` ${attributes}`}/>`,
    );
  }

  cover(paint: string, attributes = '') {
    this.fill(`M0 0h${this.width}v${this.height}H0z`, paint, attributes);
  }

  group(attributes: string, draw: () => void) {
    this.add(`<g ${attributes}>`);
    draw();
    this.add('</g>');
  }

  /**
   * Embeds another drawing. It must not contain gradients: their ids would clash with those of this
   * drawing.
   */
  embed(other: Drawing, x: number, y: number, scale: number) {
    const transform = `translate(${Math.round(x)} ${Math.round(y)}) scale(${short(scale)})`;
    this.group(`transform="${transform}"`, () => this.elements.push(...other.elements));
  }

  /** Adds everything that `draw` draws, but only the part inside the path is visible. */
  clip(path: string, draw: () => void) {
    const id = this.define((id) => `<clipPath id="${id}"><path d="${path}"/></clipPath>`);
    this.group(`clip-path="url(#${id})"`, draw);
  }

  /**
   * Returns a gradient from the top to the bottom of the filled shape. A `slant` other than 0 tilts it.
   */
  verticalGradient(stops: readonly Stop[], slant = 0) {
    return this.gradient('linear', `x2="${short(slant)}" y2="1"`, stops);
  }

  /** Returns a gradient from the left to the right edge of the filled shape. */
  horizontalGradient(stops: readonly Stop[]) {
    return this.gradient('linear', '', stops);
  }

  radialGradient(x: number, y: number, radius: number, stops: readonly Stop[]) {
    const attributes = `gradientUnits="userSpaceOnUse" cx="${Math.round(x)}" cy="${Math.round(y)}" r="${Math.round(radius)}"`;
    return this.gradient('radial', attributes, stops);
  }

  /** Adds light around a point. It fades out towards the radius. */
  glow(x: number, y: number, radius: number, colour: string, strength = 1) {
    const paint = this.radialGradient(x, y, radius, [
      [0, colour, strength],
      [0.35, colour, strength * 0.45],
      [1, colour, 0],
    ]);
    const [left, top] = [Math.max(x - radius, 0), Math.max(y - radius, 0)];
    const [right, bottom] = [Math.min(x + radius, this.width), Math.min(y + radius, this.height)];
    if (right <= left || bottom <= top) return;
    this.fill(
      `M${Math.round(left)} ${Math.round(top)}H${Math.round(right)}V${Math.round(bottom)}H${Math.round(left)}z`,
      paint,
    );
  }

  /**
   * Returns the SVG text at this size. If the size has another ratio than the drawing, the drawing is
   * cropped, or with `isUncropped` surrounded by empty space.
   */
  svg({ width, height }: Size, { title = '', isUncropped = false, isMirrored = false } = {}) {
    const elements = this.elements.join('');
    const drawn = isMirrored
      ? `<g transform="matrix(-1 0 0 1 ${this.width} 0)">${elements}</g>`
      : elements;
    const definitions = this.definitions.length ? `<defs>${this.definitions.join('')}</defs>` : '';
    return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${this.width} ${this.height}" preserveAspectRatio="xMidYMid ${isUncropped ? 'meet' : 'slice'}">${title ? `<title>${escaped(title)}</title>` : ''}${definitions}${drawn}</svg>`;
  }

  define(make: (id: string) => string) {
    const id = `g${this.definitions.length.toString(36)}`;
    this.definitions.push(make(id));
    return id;
  }

  private gradient(kind: 'linear' | 'radial', attributes: string, stops: readonly Stop[]) {
    const last = Math.max(stops.length - 1, 1);
    const written = stops
      .map((stop, index) => {
        const [offset, colour, opacity = 1] =
          typeof stop === 'string' ? [index / last, stop] : stop;
        const faded = opacity < 1 ? ` stop-opacity="${short(opacity)}"` : '';
        return `<stop offset="${short(offset)}" stop-color="${colour}"${faded}/>`;
      })
      .join('');
    const content = `${attributes && ` ${attributes}`}>${written}</${kind}Gradient>`;
    const id =
      this.gradients.get(content) ?? this.define((id) => `<${kind}Gradient id="${id}"${content}`);
    this.gradients.set(content, id);
    return `url(#${id})`;
  }
}

/**
 * The length of the shorter side of key art, in SVG units. The longer side depends on the requested
 * ratio.
 */
const SHORT_SIDE = 1080;

export const canvasFor = (ratio: number) =>
  new Drawing(
    Math.round(SHORT_SIDE * Math.max(ratio, 1)),
    Math.round(SHORT_SIDE / Math.min(ratio, 1)),
  );
