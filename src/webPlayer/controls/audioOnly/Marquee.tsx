import { useLayoutEffect, useRef } from 'react';
import { useResizeObserver } from '../core/useResizeObserver';

/** Additional distance by which a text scrolls, in pixels, so that no part of it stays visible. */
const GAP_PX = 10;

/**
 * Scrolls a text that is longer than its line, again and again. Returns a function that stops the
 * animation.
 */
function startScrolling(content: HTMLElement, line: HTMLElement): () => void {
  const length = content.scrollWidth + GAP_PX;
  const direction = getComputedStyle(line).direction === 'rtl' ? 1 : -1;
  const endTransform = `translateX(${direction * length}px)`;
  const frames = `{ 0% { transform: translateX(${-direction * 100}%); } 100% { transform: ${endTransform}; } }`;
  const keyframes = document.createElement('style');
  keyframes.textContent = `@keyframes tk-marquee ${frames} @keyframes tk-marquee-small ${frames}`;

  // Adjust the duration of the animation to the length of the text, so that all texts move at the same
  // speed.
  line.style.setProperty('--lines', String(length / line.clientWidth));
  content.style.transform = endTransform;
  const startLoop = () => {
    content.removeAttribute('style');
    document.head.append(keyframes);
    content.classList.add('tk-marquee__scroll');
  };
  content.addEventListener('transitionend', startLoop, { once: true });
  return () => {
    content.removeEventListener('transitionend', startLoop);
    keyframes.remove();
  };
}

/** A line of text. It scrolls if the text is too long. */
export function Marquee({ text }: { text?: string }) {
  const line = useRef<HTMLDivElement>(null);
  const content = useRef<HTMLDivElement>(null);
  const { setRef, width } = useResizeObserver();
  useLayoutEffect(() => setRef(line.current), [setRef]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: both change whether the text fits
  useLayoutEffect(() => {
    if (!line.current || !content.current) return;
    if (content.current.scrollWidth > line.current.clientWidth) {
      return startScrolling(content.current, line.current);
    }
  }, [text, width]);
  return (
    <div ref={line} className="tk-marquee" dir="auto">
      {/* Create a new element for each text, so that its animation starts from the beginning. */}
      <div key={`${width} ${text}`} ref={content} className="tk-marquee__content">
        {text}
      </div>
    </div>
  );
}
