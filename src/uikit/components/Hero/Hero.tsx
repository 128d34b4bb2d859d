import { Children, cloneElement, isValidElement, type ReactNode } from 'react';
import { View } from 'react-native';
import { isLowRes } from '../../../foundation/theme/metrics';
import { FocusView } from '../../../platform/FocusView';
import type { BuiltElement } from '../../attributes';
import { gapOf } from '../../metrics';
import { useKitTheme } from '../../theme';
import { HeroBackground } from './HeroBackground';
import { layouts } from './layouts';

interface Props {
  heading?: ReactNode;
  liveIndicator?: ReactNode;
  actions?: readonly ReactNode[];
  /** The image beside the texts. By default, a blurred copy of it is the background. */
  image?: BuiltElement;
  children?: ReactNode;
  testID?: string;
}

/**
 * Maximum number of lines of the heading. On small screens, the text is larger in relation to the
 * screen, so that a heading with the names of two fighters needs three lines.
 */
const HEADING_LINES = isLowRes ? 3 : 2;
const CONTENT_LINES = 4;

/**
 * Limits the number of lines of a text element. Long texts would push the content below the hero off
 * the screen.
 */
const limitLines = (text: ReactNode, numberOfLines: number) =>
  isValidElement<{ numberOfLines: number }>(text) ? cloneElement(text, { numberOfLines }) : text;

/** The large teaser at the top of a page, with texts, buttons and an image. */
export function Hero({ heading, liveIndicator, actions, image, children, testID }: Props) {
  const theme = useKitTheme();
  const layout = layouts[theme.viewport](theme);
  return (
    <View testID={testID} style={layout.root}>
      {image && <HeroBackground image={image} />}
      <View style={layout.column}>
        <View>
          {liveIndicator}
          {limitLines(heading, HEADING_LINES)}
        </View>
        <View style={layout.body}>
          {actions && (
            <View style={layout.actionsFrame}>
              {/* When the focus comes back, for example from the rows below, move it to the button that
                  had it last. */}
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
                {limitLines(item, CONTENT_LINES)}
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
