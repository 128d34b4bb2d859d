import { createContext, type Ref, useId } from 'react';
import { View, type ViewProps } from 'react-native';

/** The id that the title of the dialog around it takes: so it is heard when the dialog opens. */
export const DialogTitleId = createContext<string | undefined>(undefined);

/** A view that takes the viewer away from what lies around it. Its title names it, unless a label does. */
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
