type Listener = (status: number) => void;

const listeners = new Set<Listener>();

/** The service has answered something, whatever it was: it can be reached. */
export function noteAnswer(status: number): void {
  for (const listener of [...listeners]) listener(status);
}

/** For what concerns more than the request that was answered. */
export function onAnswer(listener: Listener): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}
