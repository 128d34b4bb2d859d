/// <reference types="vite/types/importMeta.d.ts" />

declare module '*.css';

/** An import that includes the file in the script, as a data URL. */
declare module '*?inline' {
  const address: string;
  export default address;
}

/** An import that keeps the file separate from the script, even if the file is small. */
declare module '*?no-inline' {
  const address: string;
  export default address;
}
