import type { View } from 'react-native';

export interface SearchField {
  /** What is seen below the field. */
  content: View;
  backgroundColor: string;
  onChangeText(text: string): void;
  /** How much room the field and its keyboard leave. */
  onLayout(size: { width: number; height: number }): void;
  /** The key that leads back. */
  onMenu(): void;
}

/** The search field that Apple sets bring along. Browsers have none: there the client draws its own. */
export const nativeSearch: {
  /** Shows it until the returned function is called. */
  present?: (field: SearchField) => () => void;
} = {};
