import type { View } from 'react-native';

export interface SearchField {
  /** The view that is displayed below the search field. */
  content: View;
  backgroundColor: string;
  onChangeText(text: string): void;
  /** Called with the size of the area that the search field and its keyboard don't cover. */
  onLayout(size: { width: number; height: number }): void;
  /** Called when the viewer presses the key that navigates back. */
  onMenu(): void;
}

/** The search field of Apple TV. Browsers have none, so the client renders its own there. */
export const nativeSearch: {
  /**
   * Displays the search field until the returned function is called. Undefined on all devices except
   * Apple TV.
   */
  present?: (field: SearchField) => () => void;
} = {};
