import type { ComponentType, ReactNode } from 'react';
import { CrashBoundary } from '../focus/CrashBoundary';
import { DEFAULT_COMPONENTS } from './defaultComponents';
import { DEFAULT_HANDLERS } from './defaultHandlers';

/** An element in the service's description of a page. */
export interface PageElement {
  /** Name of the component that renders the element. */
  $type: string;
  /** Area of the layout where the element is displayed. Elements inside other elements have none. */
  $zone?: string;
  attributes?: object;
}

export interface PageView {
  elements: readonly PageElement[];
}

export interface ElementAction {
  type: string;
  data?: unknown;
}

/**
 * Props of the component that renders an element: the attributes from the service, and the properties
 * below.
 */
export interface ElementProps {
  [attribute: string]: unknown;
  components: Components;
  onAction(action: ElementAction): unknown;
  /** The key is the position of the element on the page, such as "element[0]-actions[1]". */
  context: { key: string };
}

export type ElementComponent = ComponentType<ElementProps>;
export type Components = ReadonlyMap<string, ElementComponent>;
type Handler = (data: unknown) => unknown;
export type Handlers = ReadonlyMap<string, Handler>;

export interface LayoutProps {
  /**
   * Returns the rendered elements of a zone of the layout. Without a name, returns the elements of all
   * zones that the layout doesn't list.
   */
  zone(name?: string): ReactNode[];
  /** Returns the elements of a zone in the service's format, without rendering them. */
  getZoneElements(name?: string): PageElement[];
}

export interface PageLayout {
  name: string;
  component: ComponentType<LayoutProps>;
  zones: readonly string[];
}

const isElement = (value: unknown): value is PageElement =>
  typeof value === 'object' &&
  value !== null &&
  '$type' in value &&
  typeof value.$type === 'string' &&
  value.$type !== '';

/** Catches an error of one element, so that the rest of the page is still displayed. */
const SafeElement = ({ component: Component, ...props }: { component: ElementComponent }) => (
  <CrashBoundary fallback={() => null}>
    <Component {...(props as ElementProps)} />
  </CrashBoundary>
);

/** Renders pages that the service describes. Elements of unknown types are left out. */
export class PageManager {
  private readonly components: Map<string, ElementComponent>;
  private handlers = DEFAULT_HANDLERS;
  private readonly layouts = new Map<string, PageLayout>();

  constructor(components = DEFAULT_COMPONENTS) {
    this.components = new Map(components);
  }

  setHandlers(handlers: Handlers) {
    this.handlers = new Map([...this.handlers, ...handlers]);
  }

  setComponent(type: string, component: ElementComponent) {
    this.components.set(type, component);
  }

  registerLayout(layout: PageLayout) {
    this.layouts.set(layout.name, layout);
  }

  handleAction = (action: ElementAction): unknown => {
    const handler = this.handlers.get(action?.type);
    if (handler) return handler(action.data);
    console.warn('unknown action', action);
  };

  /** Returns the React element for an element of the page, or undefined if its type is unknown. */
  build({ $type, attributes }: PageElement, { key }: { key: string }): ReactNode {
    const component = this.components.get($type);
    if (!component) {
      console.warn(`Component type not found: ${$type}`);
      return undefined;
    }
    const props: Record<string, unknown> = {};
    for (const [name, value] of Object.entries(attributes ?? {})) {
      props[name] = this.buildValue(value, `${key}-${name}`);
    }
    const commonProps = {
      components: this.components,
      onAction: this.handleAction,
      context: { key },
    };
    return <SafeElement {...props} {...commonProps} key={key} component={component} />;
  }

  private buildValue(value: unknown, key: string): unknown {
    if (isElement(value)) return this.build(value, { key });
    if (!Array.isArray(value)) return value;
    return value
      .map((member, index) =>
        isElement(member) ? this.build(member, { key: `${key}[${index}]` }) : member,
      )
      .filter((member) => member !== undefined);
  }

  getElementsByZone(
    elements: readonly PageElement[],
    zone: string | undefined,
    zones: readonly string[],
  ): PageElement[] {
    return elements
      .filter(isElement)
      .filter(({ $zone }) => (zone ? $zone === zone : $zone && !zones.includes($zone)));
  }

  render(layoutName: string, view: PageView): ReactNode {
    const layout = this.layouts.get(layoutName);
    if (!layout)
      throw new Error(`Unknown layout "${layoutName}": add it with registerLayout first`);
    const { component: Layout, zones } = layout;
    const elements = Array.isArray(view.elements) ? view.elements : [];
    const getZoneElements = (name?: string) => this.getElementsByZone(elements, name, zones);
    const zone = (name?: string) =>
      getZoneElements(name).map((element, index) =>
        this.build(element, { key: `element[${index}]` }),
      );
    return <Layout zone={zone} getZoneElements={getZoneElements} />;
  }
}
