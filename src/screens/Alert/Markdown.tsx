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

/** Draws one kind of element. */
type Rule = (node: MarkdownNode, children: ReactNode, looks: MarkdownStyles) => ReactNode;

interface Looks {
  /** Laid over the looks of single elements. */
  style?: MarkdownStyles;
  /** In place of how single elements are drawn. */
  rules?: Record<string, Rule>;
}

interface Props extends Looks {
  children: string;
}

const span: Rule = ({ type }, children, looks) => <Text style={looks[type]}>{children}</Text>;
const literal: Rule = ({ content }) => content;
const code: Rule = ({ type, content }, _, looks) => (
  <Text style={looks[type]}>{content.trimEnd()}</Text>
);

const defaultRules: Record<string, Rule> = {
  text: literal,
  heading: span,
  softbreak: () => ' ',
  hardbreak: () => '\n',
  strong: span,
  em: span,
  s: span,
  link: span,
  code_inline: code,
  code_block: code,
  fence: code,
  list_item: ({ content }, children, looks) => (
    <View style={looks.list_item}>
      <Text style={[looks.text, styles.mark]}>{content}</Text>
      <View style={styles.item}>{children}</View>
    </View>
  ),
  image: ({ attributes }, _, looks) => (
    <Picture source={getSourceUri(String(attributes.src)).uri} style={looks.image as ImageStyle} />
  ),
};

function Elements({ nodes, style, rules }: Looks & { nodes: MarkdownNode[] }) {
  // The realm decides on colours and fonts.
  const realm = useContext(RealmContext);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the looks are read from the realm
  const looks = useMemo(() => ({ ...markdownStyles(), ...style }), [realm, style]);

  function draw(node: MarkdownNode): ReactNode {
    const { key, type } = node;
    const inside = node.children.map(draw);
    const rule = rules?.[type] ?? defaultRules[type];
    if (rule) return <Fragment key={key}>{rule(node, inside, looks)}</Fragment>;
    return type === 'inline' ? (
      <Text key={key} style={looks.text}>
        {inside}
      </Text>
    ) : (
      <View key={key} style={looks[type]}>
        {inside}
      </View>
    );
  }
  return <View style={looks.body}>{nodes.map(draw)}</View>;
}

/** Its parser is larger than everything else in an alert, and few texts need it. */
const Parsed = LazyComponent<Props>(async () => {
  // Without it, a text can still be read.
  const parser = import('./markdownParser').catch(() => ({ parseMarkdown: paragraphsOf }));
  const { parseMarkdown } = await parser;
  return {
    default: function Parsed({ children, ...looks }) {
      const nodes = useMemo(() => parseMarkdown(children), [children]);
      return <Elements nodes={nodes} {...looks} />;
    },
  };
});

/** A text with headings, lists, links and pictures, as the service writes it. */
export function Markdown(props: Props) {
  const { children, ...looks } = props;
  if (hasMarkup(children)) return <Parsed {...props} />;
  return <Elements nodes={paragraphsOf(children)} {...looks} />;
}

const styles = StyleSheet.create({
  mark: { width: em(2), textAlign: 'center' },
  item: { flexShrink: 1 },
});
