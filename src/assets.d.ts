declare module '*.css';
declare const __DEV__: boolean;
