/**
 * Facts about the browser and the page. They are read at each access. Those that the browser doesn't
 * report are undefined or empty.
 */
export interface Engine {
  /** Speed class of the connection, such as "4g" or "3g". */
  readonly connectionType: string | undefined;
  /** Address of the page without its query, which may contain private data. */
  readonly pageAddress: string | undefined;
  readonly pagePath: string;
  readonly cookies: string;
  readonly language: string;
  /** The browser's setting against tracking: "1" or "yes" if the viewer doesn't want to be tracked. */
  readonly doNotTrack: string;
  /** Name of the operating system, for Windows with its version: "Windows 10.0". */
  readonly operatingSystem: string;
  readonly isMobile: boolean;
  /** Size of the screen in CSS pixels. */
  readonly screen: { width: number; height: number };
}

declare global {
  interface Navigator {
    readonly connection?: { readonly effectiveType?: string };
  }
}

/**
 * Patterns that find the operating system in a user agent. The first match counts, since most browsers
 * also name a more common system.
 */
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
