/**
 * What the engine under the client tells about itself and its page. Read anew at each use; a fact
 * that the engine keeps to itself is undefined or empty.
 */
export interface Engine {
  /** The speed class of the connection: "4g", "3g", … */
  readonly connectionType: string | undefined;
  /** The page's address without its query, which can hold what is meant for the client alone. */
  readonly pageAddress: string | undefined;
  readonly pagePath: string;
  readonly cookies: string;
  readonly language: string;
  /** The viewer's own words to every site: "1" or "yes" against being followed. */
  readonly doNotTrack: string;
  /** The name that the operating system goes by, with a version on some: "Windows 10". */
  readonly operatingSystem: string;
  readonly isMobile: boolean;
  /** In layout units. */
  readonly screen: { width: number; height: number };
}

declare global {
  interface Navigator {
    readonly connection?: { readonly effectiveType?: string };
  }
}

/** The first that matches names the system: most engines also claim to be a more common one. */
const operatingSystems: [RegExp, string][] = [
  [/Windows NT ([\d.]+)/, 'Windows'],
  [/Tizen/, 'Tizen'],
  [/Web0S|webOS/, 'WebOS'],
  [/PlayStation 4/, 'PS4 Software'],
  [/CrOS/, 'Chrome OS'],
  [/Android/, 'Android'],
  [/iPhone|iPad/, 'iOS'],
  [/Mac OS X/, 'MacOS'],
  [/Linux/, 'Linux'],
];

const browser = () => globalThis.navigator as Navigator | undefined;
const userAgent = () => browser()?.userAgent ?? '';

export const engine: Engine = {
  get connectionType() {
    return browser()?.connection?.effectiveType;
  },
  get pageAddress() {
    const page = globalThis.location;
    return page && page.origin + page.pathname;
  },
  get pagePath() {
    return globalThis.location?.pathname ?? '';
  },
  get cookies() {
    return globalThis.document?.cookie ?? '';
  },
  get language() {
    return browser()?.language ?? '';
  },
  get doNotTrack() {
    return browser()?.doNotTrack ?? '';
  },
  get operatingSystem() {
    for (const [pattern, name] of operatingSystems) {
      const match = pattern.exec(userAgent());
      if (match) return match[1] ? `${name} ${match[1]}` : name;
    }
    return '';
  },
  get isMobile() {
    return /Mobi/.test(userAgent());
  },
  get screen() {
    const { width = 0, height = 0 } = globalThis.screen ?? {};
    return { width, height };
  },
};
