/// <reference types="vite/types/importMeta.d.ts" />

declare module '*.css';

/** Within the script that asks for it. */
declare module '*?inline' {
  const address: string;
  export default address;
}

/** A file of its own, however small. */
declare module '*?no-inline' {
  const address: string;
  export default address;
}
