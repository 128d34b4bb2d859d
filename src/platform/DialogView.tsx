import { createContext, type Ref, useId } from 'react';
import { View, type ViewProps } from 'react-native';

/**
 * The `id` for the heading of the surrounding dialog. The dialog refers to it, so that screen readers
 * announce the heading when the dialog opens.
 */
export const DialogTitleId = createContext<string | undefined>(undefined);

/**
 * A view that screen readers treat as a modal dialog. Its heading is its name, unless
 * `accessibilityLabel` is set.
 */
export function DialogView(props: ViewProps & { ref?: Ref<View> }) {
  const titleId = useId();
  return (
    <DialogTitleId value={titleId}>
      <View
        role="dialog"
        aria-modal
        aria-labelledby={props.accessibilityLabel ? undefined : titleId}
        {...props}
      />
    </DialogTitleId>
  );
}
