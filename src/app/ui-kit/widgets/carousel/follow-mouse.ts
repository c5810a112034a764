/** Less is the trembling hand of a click. */
const THRESHOLD = 5;
/** So long a track that was let go may glide into place. */
const GLIDE = 400;

/** A finger scrolls by itself, a mouse has to be helped: what it has grabbed follows it until it lets go. */
export function followMouse(track: HTMLElement, grab: PointerEvent, settle: () => void): void {
  const start = track.scrollLeft + grab.clientX;
  const end = new AbortController();
  const until = { signal: end.signal };
  let isMoved = false;

  const move = ({ clientX }: PointerEvent) => {
    isMoved ||= Math.abs(clientX - grab.clientX) > THRESHOLD;
    if (!isMoved) return;
    track.classList.add('is-grabbed');
    track.scrollTo({ left: start - clientX, behavior: 'instant' });
  };
  const release = () => {
    end.abort();
    if (!isMoved) return;
    settle();
    setTimeout(() => track.classList.remove('is-grabbed'), GLIDE);
    // The click that ends the movement opens nothing.
    const swallow = (event: Event) => event.stopPropagation();
    track.addEventListener('click', swallow, { capture: true });
    setTimeout(() => track.removeEventListener('click', swallow, { capture: true }));
  };
  addEventListener('pointermove', move, until);
  addEventListener('pointerup', release, until);
  addEventListener('pointercancel', release, until);
}
