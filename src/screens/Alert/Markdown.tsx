import { Fragment, type ReactNode, useContext, useMemo } from 'react';
import { type ImageStyle, StyleSheet, View } from 'react-native';
import { LazyComponent } from '../../components/LazyComponent';
import { RealmContext } from '../../foundation/realm/RealmContext';
import { getSourceUri } from '../../foundation/theme/imageUrls';
import { em } from '../../foundation/theme/metrics';
import { Picture } from '../../platform/Picture';
import { Text } from '../../platform/Text';
import { type MarkdownStyles, markdownStyles } from './markdownStyles';
import { hasMarkup, type MarkdownNode, paragraphsOf } from './markdownTree';

/** Renders one type of Markdown element. */
type Rule = (node: MarkdownNode, children: ReactNode, elementStyles: MarkdownStyles) => ReactNode;

interface Styling {
  /** Styles by type of element. Each replaces the default style of its type. */
  style?: MarkdownStyles;
  /** Functions that render elements, by type. They replace the default ones. */
  rules?: Record<string, Rule>;
}

interface Props extends Styling {
  children: string;
}

const renderText: Rule = ({ type }, children, elementStyles) => (
  <Text style={elementStyles[type]}>{children}</Text>
);
const renderContent: Rule = ({ content }) => content;
const renderCode: Rule = ({ type, content }, _, elementStyles) => (
  <Text style={elementStyles[type]}>{content.trimEnd()}</Text>
);

const defaultRules: Record<string, Rule> = {
  text: renderContent,
  heading: renderText,
  softbreak: () => ' ',
  hardbreak: () => '\n',
  strong: renderText,
  em: renderText,
  s: renderText,
  link: renderText,
  code_inline: renderCode,
  code_block: renderCode,
  fence: renderCode,
  list_item: ({ content }, children, elementStyles) => (
    <View style={elementStyles.list_item}>
      <Text style={[elementStyles.text, styles.mark]}>{content}</Text>
      <View style={styles.item}>{children}</View>
    </View>
  ),
  image: ({ attributes }, _, elementStyles) => (
    <Picture
      source={getSourceUri(String(attributes.src)).uri}
      style={elementStyles.image as ImageStyle}
    />
  ),
};

function Elements({ nodes, style, rules }: Styling & { nodes: MarkdownNode[] }) {
  // Calculate the styles again when the realm changes, since it defines colours and fonts.
  const realm = useContext(RealmContext);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the styles depend on the realm
  const elementStyles = useMemo(() => ({ ...markdownStyles(), ...style }), [realm, style]);

  function renderNode(node: MarkdownNode): ReactNode {
    const { key, type } = node;
    const children = node.children.map(renderNode);
    const rule = rules?.[type] ?? defaultRules[type];
    if (rule) return <Fragment key={key}>{rule(node, children, elementStyles)}</Fragment>;
    return type === 'inline' ? (
      <Text key={key} style={elementStyles.text}>
        {children}
      </Text>
    ) : (
      <View key={key} style={elementStyles[type]}>
        {children}
      </View>
    );
  }
  return <View style={elementStyles.body}>{nodes.map(renderNode)}</View>;
}

/**
 * A text with Markdown. The parser is loaded only when such a text is displayed: it is larger than the
 * rest of an alert, and few texts need it.
 */
const ParsedMarkdown = LazyComponent<Props>(async () => {
  // If the parser can't be loaded, display the text with its Markdown characters.
  const parser = import('./markdownParser').catch(() => ({ parseMarkdown: paragraphsOf }));
  const { parseMarkdown } = await parser;
  return {
    default: function ParsedMarkdown({ children, ...options }) {
      const nodes = useMemo(() => parseMarkdown(children), [children]);
      return <Elements nodes={nodes} {...options} />;
    },
  };
});

/** A text from the service, which may contain headings, lists, links and images in Markdown. */
export function Markdown(props: Props) {
  const { children, ...options } = props;
  if (hasMarkup(children)) return <ParsedMarkdown {...props} />;
  return <Elements nodes={paragraphsOf(children)} {...options} />;
}

const styles = StyleSheet.create({
  mark: { width: em(2), textAlign: 'center' },
  item: { flexShrink: 1 },
});
