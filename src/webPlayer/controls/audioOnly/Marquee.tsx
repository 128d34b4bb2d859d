import { useLayoutEffect, useRef } from 'react';
import { useResizeObserver } from '../core/useResizeObserver';

/** Pixels between the end of a text and the edge behind which it is gone. */
const GAP = 10;

/** Slides a text out of its line, and then lets it run through again and again. */
function run(content: HTMLElement, line: HTMLElement): () => void {
  const length = content.scrollWidth + GAP;
  const ahead = getComputedStyle(line).direction === 'rtl' ? 1 : -1;
  const gone = `translateX(${ahead * length}px)`;
  const frames = `{ 0% { transform: translateX(${-ahead * 100}%); } 100% { transform: ${gone}; } }`;
  const keyframes = document.createElement('style');
  keyframes.textContent = `@keyframes tk-marquee ${frames} @keyframes tk-marquee-small ${frames}`;

  // All texts are equally fast.
  line.style.setProperty('--lines', String(length / line.clientWidth));
  content.style.transform = gone;
  const runThrough = () => {
    content.removeAttribute('style');
    document.head.append(keyframes);
    content.classList.add('tk-marquee__scroll');
  };
  content.addEventListener('transitionend', runThrough, { once: true });
  return () => {
    content.removeEventListener('transitionend', runThrough);
    keyframes.remove();
  };
}

/** A line that moves where its text is too long for it. */
export function Marquee({ text }: { text?: string }) {
  const line = useRef<HTMLDivElement>(null);
  const content = useRef<HTMLDivElement>(null);
  const { setRef, width } = useResizeObserver();
  useLayoutEffect(() => setRef(line.current), [setRef]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: both decide whether it fits
  useLayoutEffect(() => {
    if (!line.current || !content.current) return;
    if (content.current.scrollWidth > line.current.clientWidth) {
      return run(content.current, line.current);
    }
  }, [text, width]);
  return (
    <div ref={line} className="tk-marquee" dir="auto">
      {/* Another text begins at rest. */}
      <div key={`${width} ${text}`} ref={content} className="tk-marquee__content">
        {text}
      </div>
    </div>
  );
}
