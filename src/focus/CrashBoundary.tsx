import { Component, type ErrorInfo, type ReactNode } from 'react';
import { Sentry, sendError } from '../foundation/services/crashReports';

interface Props {
  /**
   * Returns what is displayed instead of the failed children. The component stack of the error is empty
   * at the first call and known at the second one.
   */
  fallback: (componentStack: string) => ReactNode;
  onError?: () => void;
  children: ReactNode;
}

interface State {
  componentStack?: string;
}

/**
 * Reports an error that occurs while the children render, and displays the fallback instead of the
 * children.
 */
export class CrashBoundary extends Component<Props, State> {
  override state: State = {};

  static getDerivedStateFromError(): State {
    return { componentStack: '' };
  }

  override componentDidCatch(error: Error, info: ErrorInfo) {
    const componentStack = info.componentStack ?? '';
    Sentry.addBreadcrumb({ category: 'component', message: componentStack, level: 'error' });
    sendError(error);
    this.setState({ componentStack });
    this.props.onError?.();
  }

  override render() {
    const { componentStack } = this.state;
    return componentStack === undefined ? this.props.children : this.props.fallback(componentStack);
  }
}
