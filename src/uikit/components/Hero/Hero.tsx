import { Children, cloneElement, isValidElement, type ReactNode } from 'react';
import { View } from 'react-native';
import { isLowRes } from '../../../foundation/theme/metrics';
import { FocusView } from '../../../platform/FocusView';
import type { DrawnElement } from '../../attributes';
import { gapOf } from '../../metrics';
import { useKitTheme } from '../../theme';
import { HeroBackground } from './HeroBackground';
import { layouts } from './layouts';

interface Props {
  heading?: ReactNode;
  liveIndicator?: ReactNode;
  actions?: readonly ReactNode[];
  /** The kit's image or an element for it: the hero draws one behind the texts, and one beside them. */
  image?: DrawnElement;
  children?: ReactNode;
  testID?: string;
}

/** Small screens have larger letters, and the title of a fight night names two fighters. */
const HEADING_LINES = isLowRes ? 3 : 2;
const CONTENT_LINES = 4;

/** Long texts end in dots: what stands below the hero would lie off the screen. */
const clipped = (text: ReactNode, numberOfLines: number) =>
  isValidElement<{ numberOfLines: number }>(text) ? cloneElement(text, { numberOfLines }) : text;

/** What a page is about, at its top. */
export function Hero({ heading, liveIndicator, actions, image, children, testID }: Props) {
  const theme = useKitTheme();
  const layout = layouts[theme.viewport](theme);
  return (
    <View testID={testID} style={layout.root}>
      {image && <HeroBackground image={image} />}
      <View style={layout.column}>
        <View>
          {liveIndicator}
          {clipped(heading, HEADING_LINES)}
        </View>
        <View style={layout.body}>
          {actions && (
            <View style={layout.actionsFrame}>
              {/* Up from the cards below returns to the button that the viewer left. */}
              <FocusView autoFocus style={layout.actions}>
                {Children.map(actions, (action) => (
                  <View style={layout.action}>{action}</View>
                ))}
              </FocusView>
            </View>
          )}
          <View style={layout.content}>
            {Children.map(children, (item) => (
              <View style={{ marginVertical: Math.floor(gapOf(theme) / 2) }}>
                {clipped(item, CONTENT_LINES)}
              </View>
            ))}
          </View>
        </View>
      </View>
      {image && (
        <View style={layout.foreground}>{cloneElement(image, { resizeMode: 'contain' })}</View>
      )}
    </View>
  );
}
